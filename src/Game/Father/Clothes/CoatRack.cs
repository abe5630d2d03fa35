namespace Zumel.Leisure;

/// <summary>Where the coat racks hang, and where he can stand before one.</summary>
internal sealed class CoatRack(DadLeisureAI dad)
{
    private const string RackName = "WallCoatRack";
    private const string ClothesName = "Hanging";

    private const float SampleReach = 0.55f;        // m round a wished spot in which the walking map is sought
    private const float LargestMiss = 0.35f;        // m by which the spot may lie beside the wished one
    private const float ClearOfRack = 0.65f;        // m
    private const float KneeHeight = 0.5f;          // m
    private const float ShoulderHeight = 2.7f;      // m
    private const float BodyRadius = 0.38f;         // m
    private const float SmallestRack = 0.1f;        // m, for a rack without a shape
    private static readonly float[] furtherOut = [0, 0.3f, 0.6f];
    private static readonly float[] aside = [0, -0.35f, 0.35f, -0.7f, 0.7f];

    private const float DistanceCost = 0.3f;    // of a metre further out; a metre aside costs 1
    private const float MissCost = 10;          // of missing the wished spot by a metre

    private readonly WalkPath path = new();

    /// <summary>The middle of his places in the house.</summary>
    private Vector3 HouseAnchor =>
        Seats(house: true) is { Count: > 0 } seats ? seats.Aggregate((sum, seat) => sum + seat) / seats.Count : dad.Object.Position;

    private List<Vector3> Seats(bool house) =>
    [
        .. from station in dad.stations
           where station.Alive && station.pose.Alive
           where house ? DadWardrobe.IsHouseActivity(station.activity) : station.activity == DadActivityKind.Bath
           select station.pose!.Position,
    ];

    /// <summary>Finds the racks that the scene did not name: each is the one nearest to the places it serves.</summary>
    public void FindWardrobeRacks()
    {
        var racks = RacksAmong([.. Scenes.Active.Roots]).ToList();
        if (Seats(house: false) is [var bench, ..]) dad.bathCoatRack ??= racks.MinBy(rack => Vector3.Distance(rack.Position, bench));
        var anchor = HouseAnchor;
        dad.houseCoatRack ??= racks.Where(rack => rack != dad.bathCoatRack).MinBy(rack => Vector3.Distance(rack.Position, anchor));
        dad.houseHangingClothes ??= HangingChild(dad.houseCoatRack);
        dad.bathHangingClothes ??= HangingChild(dad.bathCoatRack);
    }

    private static IEnumerable<SceneObject> RacksAmong(SceneObject[] things) =>
        things.SelectMany(thing => thing.Name.StartsWith(RackName, StringComparison.Ordinal) ? [thing] : RacksAmong([.. thing.Children]));

    private static bool IsClothes(SceneObject thing) => thing.Name.Contains(ClothesName, StringComparison.OrdinalIgnoreCase);

    private static SceneObject? HangingChild(SceneObject? rack) => rack == null ? null : Array.Find([.. rack.Children], IsClothes);

    /// <summary>A rack is drawn as one with its room, so its shape tells its size.</summary>
    public static Bounds RackBounds(SceneObject rack) =>
        rack.AllBelow<Shape>(inactiveToo: true).Find(shape => !IsClothes(shape.Object))?.Bounds
        ?? new Bounds(rack.Position, Vector3.One * SmallestRack);

    /// <summary>The best free spot before the rack that he can get to.</summary>
    public bool TryWardrobePoint(SceneObject rack, bool house, out Vector3 result)
    {
        result = default;
        var seats = Seats(house);
        if (!dad.Body.CanWalk || seats.Count == 0) return false;

        var box = RackBounds(rack);
        var middle = box.Center with { Y = seats.Min(seat => seat.Y) };
        var outwards = box.Size.Z > box.Size.X ? Vector3.Right : Vector3.Forward;
        if (Vector3.Dot((house ? HouseAnchor : seats[0]) - middle, outwards) < 0) outwards = -outwards;
        var along = Vector3.Cross(Vector3.Up, outwards);

        var best = float.PositiveInfinity;
        foreach (var further in furtherOut)
            foreach (var side in aside)
            {
                var wish = middle + outwards * (dad.wardrobeStandDistance + further) + along * side;
                if (!Walking.Nearest(wish, SampleReach, out var spot, dad.Body.agent.Areas)) continue;
                if ((spot - wish).Flat.Length() > LargestMiss || Vector3.Dot(spot - middle, outwards) < ClearOfRack) continue;
                var cost = DistanceCost * further + side * side + MissCost * Vector3.DistanceSquared(spot, wish);
                if (cost < best && IsFree(spot, rack) && IsReached(spot))
                {
                    best = cost;
                    result = spot;
                }
            }
        return float.IsFinite(best);
    }

    private bool IsReached(Vector3 spot) => Walking.Find(dad.Body.Position, spot, path, dad.Body.agent.Areas) == PathStatus.Complete;

    private bool IsFree(Vector3 spot, SceneObject rack)
    {
        foreach (var shape in Physics.OverlapCapsule(spot + Vector3.Up * KneeHeight, spot + Vector3.Up * ShoulderHeight, BodyRadius))
            if (!shape.Object.IsBelow(dad.Object) && !shape.Object.IsBelow(rack)) return false;
        return true;
    }
}
