namespace Zumel.Sandbox;

/// <summary>The place at which the player looks, and the spots round it where there is room for something new.</summary>
internal sealed class SpawnGround
{
    // Metres.
    private const float AimReach = 15;
    private const float AheadInTheAir = 4;
    private const float OffSurface = 0.1f;
    private const float DropFrom = 8;
    private const float DropFromIndoors = 1;    // or things would lie on wardrobes
    private const float DropLength = 25;
    private const float ItemRoom = 0.16f;
    private const float ItemRoomHeight = 0.35f;
    private const float MapReach = 2;
    private const float FighterFoot = 0.12f;
    private const float FighterHead = 2.5f;
    private const float LowStep = 0.6f;
    private const float Elbowroom = 0.15f;

    private const float SpiralTurn = 137.5f;    // degrees, as between the seeds of a sunflower
    private const float Flattest = 0.55f;       // up component of the normal of ground that holds an item

    private readonly WalkPath wayToPlayer = new();
    private readonly SceneObject player;
    private readonly Vector3 anchor;
    private readonly float headroom = DropFrom;

    /// <summary>Where he looks, along the ground.</summary>
    public Vector3 Facing { get; }

    public SpawnGround(SceneObject view, SceneObject player)
    {
        this.player = player;
        Facing = (view.Forward.Flat.LengthSquared() > 1e-6f ? view.Forward : player.Forward).Flat.Normalized;
        anchor = First(view.Position, view.Forward, AimReach, hit => !IsSomebody(hit.Shape)) is { } aimed
            ? aimed.Point + aimed.Normal * OffSurface
            : view.Position + Facing * AheadInTheAir;

        // Indoors an item must come down from below the ceiling, or it would land on the roof.
        if (First(anchor, Vector3.Up, DropFrom, IsBuilding) is { } ceiling) headroom = Math.Clamp(ceiling.Distance - OffSurface, 0, DropFromIndoors);
    }

    public Vector3 Spiral(int index, float spacing) =>
        anchor + Rotation.Euler(0, index * SpiralTurn, 0) * Vector3.Forward * (spacing * MathF.Sqrt(index));

    /// <summary>Level ground below the point, on this side of the walls and clear of other items.</summary>
    public Vector3? ForItem(Vector3 point, SceneObject template)
    {
        if (IsBehindWall(point)) return null;
        if (First(point + Vector3.Up * headroom, -Vector3.Up, DropLength, Carries) is not { Point: var ground }) return null;
        if (Physics.OverlapSphere(ground + Vector3.Up * ItemRoomHeight, ItemRoom).Length > 0) return null;

        var size = template.Get<BoxShape>()?.Size ?? new(2 * template.Need<SphereShape>().Radius);
        foreach (var shape in Physics.OverlapSphere(ground + Vector3.Up * (size.Y / 2), size.Flat.Length() / 2))
            if (IsItem(shape)) return null;
        return ground;
    }

    /// <summary>
    /// The walking map near the ground below the point, with room to stand. If asked for, on this side of the walls, and
    /// where he can walk to the player: the map has islands, as on a stove or a roof.
    /// </summary>
    public Vector3? ForFighter(Vector3 point, float radius, List<SandboxActor> others, bool inSight, bool inReach)
    {
        if (inSight && IsBehindWall(point)) return null;
        if (First(point, -Vector3.Up, DropLength, Carries) is { Point: var below }) point = below;
        if (!Walking.Nearest(point, MapReach, out var ground)) return null;
        if (others.Exists(other => other.Alive && (other.Object.Position - ground).Flat.Length() < other.Radius + radius + Elbowroom))
            return null;

        var low = radius + FighterFoot;
        var high = MathF.Max(low + 0.01f, FighterHead - radius);
        foreach (var shape in Physics.OverlapCapsule(ground + Vector3.Up * low, ground + Vector3.Up * high, radius))
            if (Blocks(shape)) return null;
        return !inReach || Walking.Find(ground, player.Position, wayToPlayer) == PathStatus.Complete ? ground : null;

        // The bounds of the terrain reach up to its highest hill, however flat it is here.
        bool Blocks(Shape shape) => shape is not TerrainShape && shape.Above<SnowSurface>() == null && shape.Bounds.Max.Y > ground.Y + LowStep;
    }

    private bool IsBehindWall(Vector3 point) =>
        point != anchor && First(anchor, (point - anchor).Normalized, Vector3.Distance(anchor, point), IsBuilding) != null;

    private Hit? First(Vector3 from, Vector3 direction, float length, Predicate<Hit> counts)
    {
        foreach (var hit in Physics.CastRay(from, direction, length))
            if (counts(hit)) return hit;
        return null;
    }

    private bool IsSomebody(Shape shape) => shape.Object.IsBelow(player) || shape.Above<SandboxActor>() != null;

    private bool Carries(Hit hit) => hit.Normal.Y >= Flattest && !IsSomebody(hit.Shape) && !IsItem(hit.Shape);

    private static bool IsItem(Shape shape) => shape.Above<InventoryItem>() != null;

    private static bool IsBuilding(Hit hit) => hit.Shape is not TerrainShape && hit.Shape.Body == null;
}
