namespace Zumel.HillSledding;

// Where everything is. Lane A is 0; lane B, to its right, is 1.
public partial class SleddingLoop
{
    private const float LanesApart = 7.5f;          // m at the top
    private const float LanesFanOut = 7;            // m more at the bottom
    private const float ShortestLeg = 0.001f;       // m

    // These grow with the children: times CharacterScale.
    private const float CrossingBelow = 8;          // m below the end of the lanes
    private const float QueueSpacing = 1.65f;       // m
    private const float EntryBehind = 0.7f;         // m behind a place in the queue
    private const float QueueEndBehind = 2;         // m behind its last place

    public List<SceneObject> downhill = [];         // top to bottom
    public SceneObject? queueOrigin;
    public List<SceneObject> returnPath = [];
    public float laneClearDistance = 4;             // m sideways off a lane, times CharacterScale

    // What is missing of these is laid out beside lane A.
    public List<SceneObject> secondDownhill = [];
    public SceneObject? secondQueueOrigin;
    public SceneObject? bottomCrossing;
    public SceneObject? returnMerge;

    public Terrain? Ground => terrain;
    public IReadOnlyList<SceneObject> ReturnPath => returnPath;
    public float LaneClearDistance => laneClearDistance * CharacterScale;
    public Vector3 StartPoint => StartPointFor(0);
    public Vector3 StartDirection => StartDirectionFor(0);
    public Vector3 Side => LaneRight(0);

    public void ConfigureTwoLanes()
    {
        if (secondDownhill.Count < 2) secondDownhill = [.. downhill.Select(BesideLaneA)];
        secondQueueOrigin ??= Mark("Queue B GREEN", queueOrigin!.Position + Side * LanesApart);
        var below = FlatForward(0) * (CrossingBelow * CharacterScale);
        bottomCrossing ??= Mark("Return A - below both runouts", downhill[^1].Position + below - Side * LaneClearDistance);
        returnMerge ??= Mark("Return A - merge into BLUE", secondDownhill[^1].Position + below + Side * LaneClearDistance);

        SceneObject BesideLaneA(SceneObject mark, int i) =>
            Mark($"Downhill B RED {i}", mark.Position + Side * (LanesApart + LanesFanOut * i / (downhill.Count - 1)));

        SceneObject Mark(string name, Vector3 place) => new(name, Object) { Position = Surface(place) };
    }

    public Vector3 Surface(Vector3 point, float offset = 0) => point with { Y = TerrainSurface.Height(point, terrain, 0) + offset };
    public Vector3 Normal(Vector3 point) => TerrainSurface.Normal(point, terrain);

    public Quaternion GroundRotation(Vector3 point, Vector3 forward)
    {
        var normal = Normal(point);
        return Rotation.Look(forward.Along(normal), normal);
    }

    public List<SceneObject> Path(int lane) => lane == 1 ? secondDownhill : downhill;
    public Vector3 StartPointFor(int lane) => Surface(Path(lane)[0].Position);
    public Vector3 StartDirectionFor(int lane) => (Surface(Path(lane)[1].Position) - StartPointFor(lane)).Normalized;
    public Vector3 LaneRight(int lane) => Vector3.Cross(Vector3.Up, FlatForward(lane));
    public Vector3 ExitSideFor(int lane) => lane == 1 ? LaneRight(1) : -LaneRight(0);

    private Vector3 FlatForward(int lane) => (Path(lane)[1].Position - Path(lane)[0].Position).Flat.Normalized;

    public Vector3 QueuePosition(int position) => QueuePosition(0, position);
    public Vector3 QueuePosition(int lane, int position) => BehindQueueOrigin(lane, position * QueueSpacing);
    public Vector3 QueueEntry(int lane) => BehindQueueOrigin(lane, Children * QueueSpacing + QueueEndBehind);

    public Vector3 QueueEntry(SleddingChild child) =>
        BehindQueueOrigin(child.Lane, Math.Max(0, waiting[child.Lane].IndexOf(child)) * QueueSpacing + EntryBehind);

    private Vector3 BehindQueueOrigin(int lane, float distance) =>
        Surface((lane == 1 ? secondQueueOrigin : queueOrigin)!.Position - FlatForward(lane) * (distance * CharacterScale));

    /// <summary>From lane A the way back first crosses below both lanes.</summary>
    public int ReturnCount(int lane) => returnPath.Count + (lane == 1 ? 0 : 2);

    public Vector3 ReturnPoint(int lane, int index) =>
        (lane == 1 ? returnPath[index] : index == 0 ? bottomCrossing! : index == 1 ? returnMerge! : returnPath[index - 2]).Position;

    /// <summary>Seen from above: metres down the lane and to its right, the lane's direction there, and its length.</summary>
    private (float Along, float Lateral, Vector3 Forward, float Length) Measure(int lane, Vector3 point)
    {
        var marks = Path(lane);
        var nearest = float.PositiveInfinity;
        var along = 0f;
        var lateral = 0f;
        var forward = FlatForward(lane);
        var passed = 0f;
        for (var i = 1; i < marks.Count; i++)
        {
            var leg = (marks[i].Position - marks[i - 1].Position).Flat;
            var length = leg.Length();
            if (length < ShortestLeg) continue;
            var direction = leg / length;
            var offset = (point - marks[i - 1].Position).Flat;
            var down = Math.Clamp(Vector3.Dot(offset, direction), 0, length);
            offset -= direction * down;
            if (offset.LengthSquared() < nearest)
            {
                nearest = offset.LengthSquared();
                along = passed + down;
                lateral = Vector3.Dot(offset, Vector3.Cross(Vector3.Up, direction));
                forward = direction;
            }
            passed += length;
        }
        return (along, lateral, forward, passed);
    }
}
