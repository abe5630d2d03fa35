namespace Zumel.Escape;

// Who and what stands in the car's way.
public partial class CarEscapeDirector
{
    private const float LaneHalfWidth = 2.4f;       // m: the car's, and room for a big man beside it
    private const float LaneAhead = 7.5f;           // m from the car's middle
    private const float LaneBehind = 3.7f;          // m
    private const float DodgeSpeed = 8;             // m/s
    private const float DodgeRate = 12;             // per second: who is only brushed by it steps back, and does not leap
    private const float BumperAhead = 3.2f;         // m from the car's middle
    private const float BumperHeight = 0.8f;        // m
    private const float BumperHalfWidth = 0.9f;     // m without its rounded ends
    private const float BumperRadius = 0.5f;        // m

    public SceneObject? snowBurst;

    private readonly List<Walker> walkers = [];

    /// <summary>
    /// Whoever walks jumps aside and lets the car pass, but not the father when he has come to stop it.
    /// By the time their feet are planted, they are there.
    /// </summary>
    private void ClearTheLane()
    {
        foreach (var walker in Scenes.FindAll(into: walkers))
            if (walker != dad.Body.agent || IsRoadFree) Dodge(walker);
    }

    private void Dodge(Walker walker)
    {
        var away = walker.NextPosition - Vehicle.Position;
        var ahead = -Vector3.Dot(away, Vehicle.Forward);
        var aside = Vector3.Dot(away, Vehicle.Right);
        var tooNear = LaneHalfWidth - MathF.Abs(aside);
        if (ahead is > LaneAhead or < -LaneBehind || tooNear <= 0) return;
        if (!walker.MovesObject && walker.Get<LivingSnowmanAnimation>() == null) return;        // somebody else has him
        var step = MathF.Min(Maths.Ease(0, tooNear, DodgeRate), DodgeSpeed * Time.Delta);
        walker.NextPosition += Vehicle.Right * MathF.CopySign(step, aside);
    }

    /// <summary>The stolen car would run over something so wide.</summary>
    public bool IsInLane(Vector3 place, float radius) => DistanceToRoute(place) < BumperHalfWidth + BumperRadius + radius;

    /// <summary>The balls that the boy rolls on the drive, or has left there.</summary>
    private void BurstSnow()
    {
        var bumper = Vehicle.Position - Vehicle.Forward * BumperAhead + Vector3.Up * BumperHeight;
        var side = Vehicle.Right * BumperHalfWidth;
        foreach (var shape in Physics.OverlapCapsule(bumper - side, bumper + side, BumperRadius))
        {
            if (SnowmanActivity.BallOf(shape) is not { Alive: true } snow) continue;
            Scenes.Find<SnowBlockFracture>()?.BurstPile(snow.AllBelow<Shape>(), bumper, attemptPlayer.AllBelow<Shape>(), along: Vehicle.Forward);
            snowBurst?.Spawn(shape.Bounds.Center, Quaternion.Identity);
            snow.Destroy();
        }
    }
}
