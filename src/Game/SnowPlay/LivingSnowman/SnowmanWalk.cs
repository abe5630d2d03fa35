namespace Zumel.Snowman;

/// <summary>How a living snowman gets about: his walker plans and steers, and this sets him down, on the snow and clear of the walls.</summary>
internal sealed class SnowmanWalk(SceneObject snowman)
{
    private const float MapRadius = 0.42f;      // m that the walking map keeps from walls
    private const float StepHeight = 0.5f;      // m; what is lower he waddles over
    private const float BallRadius = 0.5f;      // m at scale 1
    private const float SnowRate = 10;          // per second, onto the snow and off it
    private const float StairRate = 25;         // per second, up a step
    private const float WallRate = 14;          // per second, away from a wall
    private const float TurnsFrom = 0.06f;      // m/s
    private const float HeadingRate = 12;       // per second: his walker, jostled by somebody, turns aside and back within frames
    private const float TurnDelay = 0.06f;      // s until he turns at his full speed
    private const int WallRounds = 3;           // out of one wall he may get into the next
    private const float TwigHeight = 1.55f;     // m at scale 1
    private const float TwigReach = 1.05f;      // m at scale 1
    private const float LookAheadSeconds = 0.2f;

    private readonly DaruzSnow? snow = Scenes.Find<DaruzSnow>();
    private readonly LivingSnowmanAnimation pose = snowman.Need<LivingSnowmanAnimation>();
    private Vector3 last = snowman.Position;
    private Vector3 offWall;
    private Vector3 heading;
    private Turning turning;
    private int turnedIn;                       // the frame

    public Walker Agent { get; } = snowman.Need<Walker>();
    public bool CanWalk => Agent is { IsActive: true, IsOnMap: true };

    /// <summary>Over the ground, in the last frame.</summary>
    public Vector3 Velocity { get; private set; }

    private float Scale => MathF.Max(MathF.Abs(snowman.WorldScale.Y), 0.01f);

    public void SetUp(float acceleration, float turnSpeed, float stopDistance)
    {
        Agent.MovesObject = false;
        Agent.TurnsObject = false;
        Agent.BrakesAtEnd = true;
        Agent.Acceleration = acceleration;
        Agent.TurnSpeed = turnSpeed;
        Agent.StopDistance = stopDistance;
        if (snowman.Get<CapsuleShape>() is not { } body) return;
        Agent.Height = body.Height * Scale;
        Agent.Radius = body.Radius * Scale;
        Agent.Berth = MathF.Max(0, BallRadius * Scale - MapRadius);
    }

    /// <summary>Puts his walker onto the map, when that is within so many metres.</summary>
    public bool FindMap(float within)
    {
        Agent.IsEnabled = Walking.Nearest(snowman.Position, within, out var ground, Agent.Areas);
        return Agent.IsEnabled && Agent.Warp(ground);
    }

    /// <summary>He was moved or held by other means: that was no walk.</summary>
    public void BeginHere()
    {
        last = snowman.Position;
        heading = default;
    }

    /// <summary>One frame of following his walker.</summary>
    public void Step()
    {
        var ground = Agent.NextPosition;
        offWall = Maths.Ease(offWall, WayOutOfWalls(ground), WallRate);
        var place = ground + offWall;
        var above = MathF.Max(last.Y - ground.Y, -StepHeight);
        place.Y += Maths.Ease(MathF.Min(above, 0), 0, StairRate) + Maths.Ease(MathF.Max(above, 0), OnSnow(ground).Y - ground.Y, SnowRate);
        snowman.Position = place;

        Velocity = (place - last).Flat / MathF.Max(Time.Delta, 0.0001f);
        last = place;
        pose.SetVelocity(Velocity);
        pose.SetCramped(IsCramped(place + Velocity * LookAheadSeconds) || IsCramped(place));
        heading = Maths.Ease(heading, Agent.Velocity.Flat, HeadingRate);
        if (!Agent.IsStopped && heading.Length() > TurnsFrom) Turn(heading, Agent.TurnSpeed);
    }

    public Vector3 OnSnow(Vector3 point) =>
        snow.Alive && snow.TryVisibleTop(point, out var top) ? point with { Y = MathF.Max(point.Y, top) } : point;

    /// <summary>Once a frame: where he stops to chat, his way and his boy would both turn him.</summary>
    public void Turn(Vector3 way, float degreesPerSecond)
    {
        if (turnedIn == Time.Frame || way.Flat.LengthSquared() < 0.001f) return;
        turnedIn = Time.Frame;
        snowman.Rotation = turning.Towards(snowman.Rotation, Rotation.Look(way.Flat), degreesPerSecond, TurnDelay, Time.RealDelta);
    }

    public void Stop()
    {
        Agent.ClearPath();
        Agent.IsStopped = true;
        pose.SetWalking(false);
        pose.SetRunning(false);
    }

    /// <summary>Whatever stands fast, and a door that has swung open.</summary>
    private static bool IsWall(Shape shape) =>
        shape is not TerrainShape && (shape.Body == null || shape.Above<VillageDoor>() is { IsOpen: true });

    private bool IsCramped(Vector3 place)
    {
        foreach (var shape in Physics.OverlapSphere(place + Vector3.Up * (TwigHeight * Scale), TwigReach * Scale))
            if (IsWall(shape)) return true;
        return false;
    }

    /// <summary>His lowest ball is wider than anybody for whom the map was made.</summary>
    private Vector3 WayOutOfWalls(Vector3 ground)
    {
        var radius = BallRadius * Scale;
        var start = ground + Vector3.Up * radius;
        var middle = start;
        var shapes = Physics.OverlapSphere(start, radius + Agent.Berth);
        for (var round = 0; round < WallRounds; round++)
            foreach (var shape in shapes)
            {
                if (!IsWall(shape)) continue;
                var touch = shape.Closest(middle);
                var away = (middle - touch).Flat;
                if (touch.Y > ground.Y + StepHeight && away.Length() < radius) middle += away.Normalized * (radius - away.Length());
            }
        return Maths.Towards(Vector3.Zero, middle - start, Agent.Berth);
    }
}
