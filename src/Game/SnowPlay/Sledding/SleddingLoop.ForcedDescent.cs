namespace Zumel.HillSledding;

// The show for a boy at the back gate: five ride down together while two climb back.
public partial class SleddingLoop
{
    private const int WaveRiders = 5;
    private const float WaveGap = 2;                // m more than the safe distance
    private const float WaveSpacing = 4.5f;         // m at least, times CharacterScale
    private const float WaveShare = 0.35f;          // of the lane, into which all five must fit
    private const float ShortestInterval = 0.05f;   // s
    private const float LowerClimber = 0.43f;       // share of the way back
    private const float UpperClimber = 0.6f;        // share of the way back

    public Vector2 cutsceneStartInterval = new(0.14f, 0.25f);       // s

    private bool pendingCutsceneStart;
    private bool cutsceneWave;

    private bool IsWaveOnLanes
    {
        get
        {
            for (var i = 0; i < WaveRiders; i++)
                if (riders[i].IsOnLane || riders[i].State == SleddingChild.Phase.CutsceneWaiting) return true;
            return false;
        }
    }

    public void ForceStartDescent() => TryForceStartDescent();

    /// <summary>Asked for before the hill is set up, it happens right after.</summary>
    public bool TryForceStartDescent()
    {
        if (!IsActive) return Refuse("Enable the SleddingLoop before requesting a cutscene descent.");
        pendingCutsceneStart = riders.Count == 0;
        if (pendingCutsceneStart) return true;
        if (riders.Count < Children) return Refuse("The cutscene requires seven children: five descending and two climbing.");
        if (riders.Exists(rider => !rider.Alive || !rider.Vehicle.Alive || !rider.CanPose))
            return Refuse("A cutscene rider or its vehicle is missing.");

        for (var lane = 0; lane < Lanes; lane++)
        {
            waiting[lane].Clear();
            FreeStart(lane, 0);
        }
        nextSlideStart = Time.Now;
        SimultaneousDescents = 0;
        cutsceneWave = true;

        var delay = 0f;
        for (var i = 0; i < WaveRiders; i++)
        {
            PutOnLane(riders[i], i % Lanes, row: (WaveRiders - 1 - i) / Lanes, delay);
            delay += Draw(cutsceneStartInterval, ShortestInterval);
        }
        for (var i = WaveRiders; i < riders.Count; i++) PutOnWayBack(riders[i], i % Lanes, i == WaveRiders ? LowerClimber : UpperClimber);
        return true;
    }

    private bool Refuse(string why)
    {
        Log.Warn(why, this);
        return false;
    }

    private void PutOnLane(SleddingChild rider, int lane, int row, float delay)
    {
        var route = Path(lane).ConvertAll(mark => mark.Position);
        var spacing = MathF.Max(safeFollowingDistance + WaveGap, WaveSpacing * CharacterScale);
        var (point, next) = WalkAlong(route, row * MathF.Min(spacing, WaveShare * FlatLength(route) / 2));
        rider.PrepareCutsceneSlide(lane, point, (route[next] - route[next - 1]).Normalized, delay);
    }

    private void PutOnWayBack(SleddingChild rider, int lane, float share)
    {
        var route = Enumerable.Range(0, ReturnCount(lane)).Select(i => ReturnPoint(lane, i)).ToList();
        var (point, next) = WalkAlong(route, share * FlatLength(route));
        rider.PrepareCutsceneReturn(lane, point, next);
    }

    private static float FlatLength(List<Vector3> route) => route.Zip(route.Skip(1), (from, to) => (to - from).Flat.Length()).Sum();

    /// <summary>The point so many metres along a route, and which of its corners comes next.</summary>
    private static (Vector3 Point, int Next) WalkAlong(List<Vector3> route, float distance)
    {
        for (var i = 1; i < route.Count; i++)
        {
            var length = (route[i] - route[i - 1]).Flat.Length();
            if (length >= ShortestLeg && distance <= length) return (Vector3.Lerp(route[i - 1], route[i], distance / length), i);
            distance -= length;
        }
        return (route[^1], route.Count - 1);
    }

    public void NotifyCutsceneLaunch(SleddingChild child) => SlideStarted.Call((child, child.Lane, Time.Now));
}
