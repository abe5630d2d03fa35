namespace Zumel.Leisure;

/// <summary>A boy whom he sees on his way to the attic: he runs to the foot of the ladder, and has him once he is off the floor.</summary>
internal sealed class LadderWatch(DadLeisureAI dad)
{
    private const float SightRange = 22;        // m
    private const float ShoulderShare = 0.7f;   // of the way from the boy's middle to his crown
    private const float MapReach = 0.8f;        // m
    private const float MapLevel = 0.55f;       // m
    private const float SameFloor = 0.65f;      // m
    private const float FootSight = 4;          // m
    private const float HiddenSeconds = 0.3f;   // behind a rung or a beam, in which he runs on to the ladder

    private bool trackingLadder;
    private double seenAt;

    /// <summary>The ladder on which he sees the boy go up, if he may do anything about it.</summary>
    public AtticLadder? SeenLadder(Controller? player)
    {
        if (AtticLadder.Ascending(player) is not { } ladder || !dad.Anger.MayThreaten) return null;
        if (SeesClimber(player!)) seenAt = Time.Now;
        else if (!trackingLadder || Time.Since(seenAt) > HiddenSeconds) return null;
        return ladder;
    }

    public bool SeesClimber(Controller player)
    {
        var body = player.Capsule.Bounds;
        var shoulders = body.Center + Vector3.Up * (ShoulderShare * body.Size.Y / 2);
        return dad.SeesMischiefPoint(shoulders, player.Object, SightRange) || dad.SeesMischiefPoint(body.Center, player.Object, SightRange);
    }

    /// <summary>One frame of a chase to the ladder; true when he can pull the boy off.</summary>
    public bool Intercept(AtticLadder ladder, Controller player)
    {
        var bottom = ladder.BottomPosition;
        dad.Memory.KnowsHimAt(bottom);
        if (!trackingLadder && dad.Body.CanWalk)
        {
            var agent = dad.Body.agent;
            var hasStand = Walking.Nearest(ladder.InterceptPoint, MapReach, out var stand, agent.Areas);
            agent.IsStopped = false;
            trackingLadder = agent.GoTo(hasStand && MathF.Abs(stand.Y - bottom.Y) <= MapLevel ? stand : bottom);
        }

        var way = bottom - dad.Body.Position;
        return ladder.AboveFirstRungs && MathF.Abs(way.Y) < SameFloor && way.Flat.Length() <= dad.catchPlayerDistance
            && dad.SeesMischiefPoint(bottom + Vector3.Up, player.Object, FootSight, requireFacing: false);
    }

    /// <summary>He has lost sight of the climber, or was held up.</summary>
    public void Drop()
    {
        if (trackingLadder) dad.Memory.RepathAtOnce();
        trackingLadder = false;
    }
}
