namespace Zumel.Cutscenes;

/// <summary>A sled with its rider goes down a route: it gathers speed, glides and brakes, with its runners on the ground.</summary>
public class HeroSledCutscene : FilmTemplate
{
    private const int PointsPerLeg = 32;
    private const float RampShare = 0.18f;      // of the time, for speeding up and again for braking
    private const float HeadingReach = 0.6f;    // m
    private const float HalfLength = 0.43f;     // m of a runner at scale 1

    public SceneObject sled = null!;
    public SceneObject hero = null!;
    public MotionClip seatedPose = null!;
    public SceneObject?[] route = [];
    public float slideSeconds = 9;
    public float runnerClearance = 0.025f;      // m
    public Particles[] spray = [];

    private readonly FilmRoute path = new(PointsPerLeg);
    private Skeleton? rider;

    public override float Duration => MathF.Max(slideSeconds, 1);
    public override bool Ready => sled.Alive && hero.Alive && seatedPose != null && route is { Length: > 1 };
    public float Distance => path.EnsurePath(route) ? path.Length : 0;

    public void RebuildPath() => path.RebuildPath(route);

    public override void Evaluate(float seconds)
    {
        if (!Ready || !path.EnsurePath(route)) return;
        var progress = Maths.Unlerp(0, Duration, seconds);
        var pace = MathF.Min(1, MathF.Min(progress, 1 - progress) / RampShare);
        foreach (var runner in spray) runner.Rate = SnowObjects.SprayRate * pace;
        var distance = path.Length * FilmRoute.Travel(progress, RampShare, RampShare);
        var heading = path.Heading(distance, HeadingReach);
        if (heading == default) return;

        var middle = path.At(distance);
        var reach = heading * HalfLength * sled.WorldScale.Z;
        var slope = OnGround(middle + reach) - OnGround(middle - reach);
        sled.Place(OnGround(middle) + Vector3.Up * runnerClearance, Rotation.Look(slope));
        rider ??= hero.Below<Skeleton>(inactiveToo: true);
        rider?.Apply(seatedPose, Maths.Wrap(MathF.Max(seconds, 0), seatedPose.Length));
    }

    private static Vector3 OnGround(Vector3 point) => point with { Y = TerrainSurface.Height(point, null, point.Y) };
}
