namespace Zumel.Engine;

/// <summary>
/// The four walls of the room around the eye, side by side in the map of <see cref="ContactShadows"/>: what hangs or stands close
/// before one of them leaves its patch there as on the ground. Places in the map are metres, and its height is the way from the wall.
/// </summary>
internal sealed class WallContacts
{
    private const float Margin = 0.25f;         // metres at least round each wall, which has the middle of a quarter of the map
    private const float Reach = 0.4f;           // metres from a wall: what is farther off leaves nothing there
    private const float Thick = 0.1f;           // metres: beside its front half nothing is behind a thing
    private const float TightestRim = 0.08f;    // metres over which the patch of a small thing fades that touches the wall
    private const float RimOfSize = 0.3f;       // more of it, for each metre of the thing's narrower side
    private const float RimPerMetre = 0.6f;     // and of the way from the wall
    private const float Flat = 0.3f;            // shortest by longest side: this and less lies on the wall with all its width
    private const float Ball = 0.7f;            // and this and more touches it in one point
    private const float Drop = 0.4f;            // of the way from the wall: lamps hang high, so the shade lies lower than the thing
    private const float Darkness = 1.5f;
    private const float Appearing = 4;          // a second: nothing may leap when he steps into a room
    private const float Doorway = 0.35f;        // metres beyond its walls where he is still in it

    private RoomLight? room;
    private Bounds area;
    private float strength;

    public float Floor => area.Min.Y;
    public float Ceiling => area.Max.Y;

    /// <summary>That of the room, and how strong its patches are.</summary>
    public Vector4 Middle => new(area.Center, Darkness * strength);

    /// <summary>That of the room, and 1 / the width of the map.</summary>
    public Vector4 HalfSize => new(area.Size / 2, 1 / Width);

    /// <summary>Two walls lie side by side in it, and two above each other in half its height.</summary>
    public float Width => MathF.Max(2 * (MathF.Max(area.Size.X, area.Size.Z) + 2 * Margin), 4 * (area.Size.Y + 2 * Margin));

    public bool IsEmpty => room == null;

    public void Enter(RoomLight? now, Vector3 eye, bool isCut)
    {
        if (now == null && room != null && area.DistanceTo(eye) < Doorway) now = room;
        if (now != room) strength = 0;
        room = now;
        if (now == null) return;
        area = now.Area;
        strength = isCut ? 1 : MathF.Min(1, strength + Appearing * Time.Delta);
    }

    public bool Contains(in Bounds thing) => area.Contains(thing.Center);

    /// <summary>In a room below this one. What stands in the yard, before the windows, is not.</summary>
    public bool IsUnderFloor(in Bounds thing) =>
        room != null && thing.Max.Y < area.Min.Y && area.Contains(thing.Center with { Y = area.Min.Y });

    /// <summary>0 to 1, from the sides of its box: a tool is flat, a cabbage round.</summary>
    public static float RoundnessOf(Vector3 size)
    {
        var shortest = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        var longest = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        return Maths.Unlerp(Flat, Ball, shortest / MathF.Max(longest, 1e-6f));
    }

    /// <summary>The patch of a box on one of the walls, 0 to 3, if it is close enough. What is round stands off at its rim.</summary>
    public bool Find(int wall, in Bounds thing, float roundness, out Vector3 place, out Vector2 halfSize, out float rim, out float share)
    {
        var axis = wall < 2 ? 0 : 2;
        var isFarWall = wall % 2 == 1;
        var gap = isFarWall ? area.Max[axis] - thing.Max[axis] : thing.Min[axis] - area.Min[axis];
        var middle = thing.Center - area.Center;
        var size = thing.Size;
        gap = MathF.Max(0, gap);
        share = Maths.Unlerp(Reach, 0, gap);
        halfSize = new Vector2(size[2 - axis], size.Y) / 2;
        var narrower = MathF.Min(halfSize.X, halfSize.Y);
        halfSize -= new Vector2(roundness * narrower);
        rim = TightestRim + RimOfSize * 2 * narrower + RimPerMetre * gap;
        var cell = new Vector2(wall % 2 + 0.5f, (wall / 2 + 0.5f) * 0.5f) * Width / 2;      // its middle
        place = new(cell.X + middle[2 - axis], gap + MathF.Min(size[axis] / 2, Thick), cell.Y + middle.Y - Drop * gap);
        return share > 0;
    }
}
