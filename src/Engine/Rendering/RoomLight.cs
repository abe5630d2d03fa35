namespace Zumel.Engine;

/// <summary>
/// The light in a baked room, for people and things that move there. Left empty, it is measured from the room's own
/// surfaces as the scene begins.
/// </summary>
public class RoomLight : Component
{
    internal const float Wall = 0.15f;          // metres: half the thickness of a wall between rooms
    private const float Cell = 1;               // metres

    private static readonly List<RoomLight> all = [];

    [Copied] public Bounds Area { get; set; }

    /// <summary>Six colours for each metre, on surfaces that face +x, -x, +y, -y, +z, -z; x runs first, then y, then z.</summary>
    [Copied] public Vector3[] Ambient { get; set; } = [];

    private int measuredAt = -1;

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);

    private (int X, int Y, int Z) Cells => (Count(Area.Size.X), Count(Area.Size.Y), Count(Area.Size.Z));
    private static int Count(float length) => Math.Max(1, (int)MathF.Round(length / Cell)) + 1;

    /// <summary>Without surfaces that hold their light, it is no room but a part of the yard.</summary>
    private bool IsBaked
    {
        get
        {
            if (Ambient.Length == 0 && measuredAt != Visuals.RoomChanges) Measure(Visuals.All).Wait();
            return Ambient.Length > 0;
        }
    }

    /// <summary>The room at a point, or none.</summary>
    internal static RoomLight? At(Vector3 point)
    {
        foreach (var room in all)
            if (room.Area.Contains(point) && room.IsBaked) return room;
        return null;
    }

    /// <summary>The room a thing stands in or, for a door, the one beside it. A house is in none, though its middle is.</summary>
    internal static RoomLight? Around(Bounds thing)
    {
        foreach (var room in all)
        {
            var most = room.Area.Size + new Vector3(Cell);
            if (Vector3.Distance(room.Area.Closest(thing.Center), thing.Center) < Wall && Vector3.Max(thing.Size, most) == most && room.IsBaked) return room;
        }
        return null;
    }

    /// <summary>In the wall around it, where doors hang.</summary>
    internal bool HasInWall(Vector3 point) => Vector3.Distance(Area.Closest(point), point) is > 0 and < Wall;

    internal void Read(Vector3 point, Span<Vector3> into)
    {
        var (across, high, along) = Cells;
        var at = (point - Area.Min) / Vector3.Max(Area.Size, new(0.01f)) * new Vector3(across - 1, high - 1, along - 1);
        at = Vector3.Clamp(at, Vector3.Zero, new(across - 1.001f, high - 1.001f, along - 1.001f));
        var x = (int)at.X;
        var y = (int)at.Y;
        var z = (int)at.Z;
        var share = at - new Vector3(x, y, z);
        into.Clear();
        for (var corner = 0; corner < 8; corner++)
        {
            var dx = corner & 1;
            var dy = corner >> 1 & 1;
            var dz = corner >> 2;
            var weight = (dx == 1 ? share.X : 1 - share.X) * (dy == 1 ? share.Y : 1 - share.Y) * (dz == 1 ? share.Z : 1 - share.Z);
            var from = (x + dx + across * (y + dy + high * (z + dz))) * 6;
            if (weight > 0) for (var side = 0; side < 6; side++) into[side] += weight * Ambient[from + side];
        }
    }

    /// <summary>Begins to measure among these surfaces, on another thread.</summary>
    internal Task Measure(ReadOnlySpan<Visual> surfaces)
    {
        measuredAt = Visuals.RoomChanges;
        var survey = new RoomSurvey(Area, surfaces);
        var cells = Cells;
        return Task.Run(() => Ambient = survey.Measure(cells));
    }
}
