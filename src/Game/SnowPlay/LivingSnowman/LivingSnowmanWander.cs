namespace Zumel.Snowman;

/// <summary>A living snowman who belongs to nobody strolls round the place where he woke.</summary>
public class LivingSnowmanWander : Component
{
    private const float Acceleration = 1.1f;    // m/s²
    private const float TurnSpeed = 100;        // degrees a second
    private const float StopDistance = 0.14f;   // m
    private const float MapReach = 2;           // m from his home to the walking map
    private const float GoalReach = 1;          // m from a chosen point to the map
    private const float Arrived = 0.2f;         // m
    private const float FirstRestSeconds = 3;
    private const int Tries = 12;
    private const float SweepLift = 0.08f;      // m
    private const float SweptShare = 0.95f;     // of his radius
    private const float ArmsReach = 2.25f;      // times his radius
    private const float ArmsHeight = 0.6f;      // share of his height
    private const float FloorAbove = 0.7f;      // upward share of the normal of a floor

    public float radius = 3.5f;                 // m

    private readonly WalkPath path = new();
    private SnowmanWalk? walk;
    private Vector3 home;
    private double next;

    private Walker agent => walk!.Agent;

    protected override void FirstFrame()
    {
        home = Object.Position;
        walk = new(Object);
        walk.SetUp(Acceleration, TurnSpeed, StopDistance);
        agent.Speed = Need<LivingSnowmanAnimation>().NominalWalkSpeed;
        next = Time.Now + FirstRestSeconds;
        if (!walk.FindMap(MapReach)) IsEnabled = false;
    }

    protected override void Frame()
    {
        if (walk is not { CanWalk: true } || Time.Scale <= 0) return;
        if (Time.Now >= next && (!agent.HasPath || agent.Remaining < Arrived)) ChooseGoal();
        walk.Step();
    }

    private void ChooseGoal()
    {
        next = Time.Now + Dice.Game.Range(3, 6);
        for (var i = 0; i < Tries; i++)
        {
            var spot = Dice.Game.InDisc() * radius;
            if (!Walking.Nearest(home + new Vector3(spot.X, 0, spot.Y), GoalReach, out var goal, agent.Areas)) continue;
            if (Vector3.Distance(goal, home) > radius + GoalReach || !ClearRoute(goal)) continue;
            agent.IsStopped = false;
            agent.Follow(path);
            next = Time.Now + Dice.Game.Range(4, 7);
            return;
        }
    }

    /// <summary>Neither his body nor his arms would brush against anything on the way.</summary>
    private bool ClearRoute(Vector3 goal)
    {
        if (Walking.Find(agent.NextPosition, goal, path, agent.Areas) != PathStatus.Complete) return false;
        for (var i = 1; i < path.Corners.Count; i++)
        {
            var from = walk!.OnSnow(path.Corners[i - 1]);
            var way = walk.OnSnow(path.Corners[i]) - from;
            var low = from + Vector3.Up * (agent.Radius + SweepLift);
            var high = from + Vector3.Up * (agent.Height - agent.Radius);
            var arms = from + Vector3.Up * (ArmsHeight * agent.Height);
            if (IsBarred(Physics.CastCapsule(low, high, SweptShare * agent.Radius, way.Normalized, way.Length()))) return false;
            if (IsBarred(Physics.CastSphere(arms, ArmsReach * agent.Radius, way.Normalized, way.Length()))) return false;
        }
        return true;
    }

    private bool IsBarred(ReadOnlySpan<Hit> hits)
    {
        foreach (var hit in hits)
            if (!hit.Shape.Object.IsBelow(Object) && hit.Normal.Y < FloorAbove) return true;
        return false;
    }

    protected override void Disabled() => walk?.Stop();
}
