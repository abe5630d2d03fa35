namespace Zumel.YardDog;

// Where there is room to run, to fight and to fly.
public partial class DogQuest
{
    private const float YardMargin = 4;             // m round the father's places
    private const float HighestFloor = 0.65f;       // m above the land
    private const float SkyHeight = 8;              // m from which a roof is looked for
    private const float LowestRoof = 1.6f;          // m
    private const float NarrowestRoof = 2;          // m
    private const float TreeDistance = 2.8f;        // m
    private const float ClearRadius = 2.1f;         // m
    private const float ClearHeight = 0.8f;         // m to the middle of that ball
    private const float HighestLitter = 0.25f;      // m above the land: off a garden bed, the dog would drop as it gets up

    /// <summary>Between the kennel and the places of his day.</summary>
    public bool IsInYard(Vector3 point)
    {
        if (yardPatrolPoints.Length == 0 || !dad.Alive) return true;
        var yard = new Bounds(dog.area!.Position, default);
        foreach (var station in dad.stations)
            if (station.approach.Alive) yard.Include(station.approach.Position);
        var beyond = Vector3.Abs(point - yard.Closest(point));
        return beyond.X <= YardMargin && beyond.Z <= YardMargin;
    }

    /// <summary>On the land, and under the open sky.</summary>
    public static bool OpenYardPoint(Vector3 point)
    {
        if (HeightOverLand(point) > HighestFloor) return false;

        foreach (var hit in Physics.CastRay(point + Vector3.Up * SkyHeight, -Vector3.Up, SkyHeight - LowestRoof))
            if (hit.Shape is not TerrainShape && hit.Shape.Bounds.Size is { X: > NarrowestRoof, Z: > NarrowestRoof }) return false;
        return true;
    }

    /// <summary>Open, and with nothing about that a man could fall into.</summary>
    public static bool ClearEncounterPoint(Vector3 point)
    {
        foreach (var land in Terrain.All)
            foreach (var tree in land.Trees)
                if ((tree - point).Flat.Length() < TreeDistance) return false;

        foreach (var shape in Physics.OverlapSphere(point + Vector3.Up * ClearHeight, ClearRadius))
        {
            if (shape is TerrainShape || IsOfPlayers(shape)) continue;
            var top = shape.Bounds.Center with { Y = shape.Bounds.Max.Y };
            if (HeightOverLand(top) >= HighestLitter) return false;
        }
        return OpenYardPoint(point);
    }

    private static float HeightOverLand(Vector3 point)
    {
        var floor = point.Y;
        foreach (var land in Terrain.All)
            if (land.Contains(point)) floor = MathF.Min(floor, land.HeightAt(point));
        return point.Y - floor;
    }

    /// <summary>A part of father, dog or boy.</summary>
    internal static bool IsOfPlayers(Shape shape) =>
        shape.Above<DadLeisureAI>() != null || shape.Above<YardDogController>() != null || shape.Above<Controller>() != null;
}
