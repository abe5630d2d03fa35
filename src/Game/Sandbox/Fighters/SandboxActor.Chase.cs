namespace Zumel.Sandbox;

// A clone after the boy, and anybody with nothing to do.
public partial class SandboxActor
{
    // Metres.
    private const float StopsBefore = 1.25f;        // from his belly to the boy's middle
    private const float SlapReach = 1.4f;
    private const float SlapHeight = 2;
    private const float HighestShoulder = 1.6f;
    private const float BoyRoom = 1.1f;             // that the crowd leaves him, so that he sees more than a belly
    private const float GoalReach = 3;
    private const float Headway = 0.3f;
    private const float Touching = 0.3f;
    private const float BoyHasMoved = 1;
    private const float ShortestStroll = 3;
    private const float StrollsEnd = 0.65f;

    private const float AimsWithin = 0.65f;         // cosine of the angle to the boy, to begin a slap
    private const float LandsWithin = 0.3f;         // the same, to land it
    private const float JostleSeconds = 0.7f;       // without headway, until he waits behind the others
    private const float StrollSpeed = 1.7f;         // m/s of a clone
    private const int StrollsTried = 5;

    private readonly WalkPath roamPath = new();
    private bool roaming;
    private float retryRoam;
    private float changeRouteAt;
    private Vector3 boyWas;
    private float nearestToBoy = float.PositiveInfinity;
    private float headwayAt;

    public void FollowPlayer()
    {
        if (owner?.Player is not { Alive: true } player || !CanWalk) return;
        var way = WayTo(player.Object);
        var aim = Vector3.Dot(Object.Forward, way.Normalized);
        owner.Shout(this);

        if (phase == Phase.SlapPlayer)
        {
            Lunge(way, player.Capsule.Radius);
            if (Swing() && aim > LandsWithin && CanSlap(way)) PlayerBootKnockdown.TryHit(player, Object.Forward);
        }
        else if (way.Length() < Radius + StopsBefore || IsHeldUp(player.Object))
        {
            Stop();
            if (clock >= nextAttack && aim > AimsWithin && CanSlap(way)) BeginBlow(Phase.SlapPlayer);
            else PlayIdle();
            Face(way);
        }
        else
        {
            if (clock >= nextPath && Walking.Nearest(player.Object.Position, GoalReach, out var goal, agent.Areas)) RunTo(goal);
            ShowRun();
        }
    }

    /// <summary>He looks for a gap in the crowd for a moment. Then he waits behind it, until the boy moves or the one before him goes.</summary>
    private bool IsHeldUp(SceneObject boy)
    {
        var distance = WayTo(boy).Length();
        if (Vector3.Distance(boy.Position, boyWas) > BoyHasMoved || distance < nearestToBoy - Headway)
        {
            boyWas = boy.Position;
            nearestToBoy = distance;
            headwayAt = clock;
        }
        if (clock - headwayAt < JostleSeconds) return false;

        for (var i = 0; i < owner!.Actors.Count; i++)
        {
            var other = owner.Actors[i];
            var standsBefore = other.Alive && !other.agent.HasPath && other.WayTo(boy).Length() < distance;
            var play = agent.HasPath ? Touching : 2 * Touching;
            if (standsBefore && WayTo(other.Object).Length() < Radius + other.Radius + play) return true;
        }
        return false;
    }

    /// <param name="delta">To the boy, along the ground.</param>
    public bool CanSlap(Vector3 delta)
    {
        if (owner?.Player is not { Alive: true, IsInCinematic: false } player || !owner.CanCloneHit()) return false;
        if (delta.Length() > Radius + SlapReach || MathF.Abs(player.Object.Position.Y - Object.Position.Y) > SlapHeight) return false;

        var from = Object.Position + Vector3.Up * MathF.Min(ChestShare * height * scale, HighestShoulder);
        foreach (var met in Physics.Between(from, player.Object.Position + Vector3.Up))
            if (met.Shape.Object != Object) return player.IsOwn(met.Shape);
        return true;
    }

    public void Roam()
    {
        Hush();
        if (!CanWalk) return;
        if (!roaming)
        {
            Stop();
            retryRoam = 0;
            roaming = true;
        }
        if (clock >= retryRoam && (!agent.HasPath || agent.Remaining < StrollsEnd || clock >= changeRouteAt)) ChooseRoute();
        ShowStroll();
    }

    private void ChooseRoute()
    {
        retryRoam = clock + Dice.Game.Range(0.22f, 0.45f);
        for (var i = 0; i < StrollsTried; i++)
        {
            var spot = Object.Position + Dice.Game.OnSphere().Flat.Normalized * Dice.Game.Range(5f, 18);
            if (!Walking.Nearest(spot, GoalReach, out var goal, agent.Areas)) continue;
            if (Vector3.Distance(goal, Object.Position) < ShortestStroll) continue;
            if (Walking.Find(agent.NextPosition, goal, roamPath, agent.Areas) != PathStatus.Complete) continue;

            agent.Speed = Kind == SandboxKind.Snowman ? runSpeed : StrollSpeed;
            agent.IsStopped = false;
            agent.Follow(roamPath);
            changeRouteAt = clock + Dice.Game.Range(3f, 7);
            return;
        }
    }

    public void LeaveRoam()
    {
        if (!roaming) return;
        roaming = false;
        retryRoam = 0;
        nextPath = 0;
        Stop();
    }
}
