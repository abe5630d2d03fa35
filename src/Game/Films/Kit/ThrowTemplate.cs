namespace Zumel.Cutscenes;

/// <summary>Somebody brings the boy to a spot and throws him; the boy turns a somersault over the apex and lands.</summary>
public abstract class ThrowTemplate : FilmTemplate
{
    protected const float LeastSeconds = 0.1f;
    private const float ThrowFade = 0.15f;      // share of the throw in which the walk fades out
    private const float LandingBurst = 2.2f;    // running steps of the father
    private const float HollowLength = 0.7f;    // m
    private const float HollowWidth = 0.9f;
    private const float FlightFade = 0.12f;     // share of the flight in which the throw fades out

    /// <summary>A pose put aside, to fade from.</summary>
    public sealed class PoseBuffer(SceneObject figure)
    {
        private readonly Pose stored = new();

        public Skeleton Skeleton { get; } = figure.Below<Skeleton>(inactiveToo: true)!;

        public void Capture() => Skeleton.Read(stored);

        /// <summary>0 brings back the captured pose, 1 keeps the present one.</summary>
        public void BlendToCurrent(float t) => Skeleton.Write(stored, 1 - Math.Clamp(t, 0, 1));
    }

    public SceneObject hero = null!;
    public SceneObject heroHips = null!;
    public SceneObject throwSpot = null!;
    public SceneObject flightApex = null!;
    public SceneObject landing = null!;
    public MotionClip heroFlight = null!;
    public SceneObject? landingSnow;            // bursts where he comes down
    public float throwSeconds = 1.6f;
    public float releaseNormalized = 0.64f;     // share of the throw
    public float flightSeconds = 1.6f;
    public float landingSeconds = 0.85f;
    public float landingHipHeight = 0.6f;       // m
    public float forwardSomersault = 360;       // degrees
    public Signal onRelease = new();
    public Signal onLanded = new();

    private PoseBuffer? throwerBlend;
    private PoseBuffer? heroBlend;
    private PoseBuffer? releaseBlend;
    private bool released;
    private bool landed;
    private float shown;                        // s: the moment that was last evaluated

    public float ReleaseTime => MathF.Max(WalkSeconds, LeastSeconds) + releaseNormalized * MathF.Max(throwSeconds, LeastSeconds);
    private float LandingTime => ReleaseTime + flightSeconds;
    public override float Duration => MathF.Max(WalkSeconds + throwSeconds, ReleaseTime + flightSeconds + landingSeconds);

    public override bool Ready =>
        Thrower.Alive && Start.Alive && hero.Alive && heroHips.Alive && throwSpot.Alive && flightApex.Alive && landing.Alive
        && heroFlight != null && Clips is (not null, not null, not null, not null, not null);

    public Quaternion Facing =>
        (throwSpot.Position - Start.Position).Along(Object.Up) is var way && way.LengthSquared() > 0.001f
            ? Rotation.Look(way, Object.Up) : Start.Rotation;

    protected abstract SceneObject Thrower { get; }
    protected abstract SceneObject Start { get; }
    protected abstract float WalkSeconds { get; }
    protected abstract (MotionClip Walk, MotionClip Walked, MotionClip Throw, MotionClip Thrown, MotionClip Landing) Clips { get; }

    /// <summary>The share of the two throw clips at which the boy is let go.</summary>
    protected abstract float ReleaseInClips { get; }

    /// <summary>The share of the way to the throw spot that is behind them.</summary>
    protected abstract float Travel(float time);

    /// <summary>Seconds into a walking clip after so many metres.</summary>
    protected abstract float WalkTime(MotionClip clip, float metres);

    /// <summary>The point of the boy by which he is held, and the point of the thrower that holds it.</summary>
    protected abstract (SceneObject Held, SceneObject Holder) Grip { get; }

    /// <summary>Metres from the landing mark up to his hips, at this share of the landing.</summary>
    protected abstract float HipHeight(float share);

    public override void Rewind()
    {
        released = false;
        landed = false;
        base.Rewind();
    }

    protected override void Advanced()
    {
        if (!released && Elapsed >= ReleaseTime)
        {
            released = true;
            onRelease.Call();
        }
        if (!landed && Elapsed >= LandingTime)
        {
            landed = true;
            onLanded.Call();
        }
    }

    public override void Evaluate(float time)
    {
        if (!Ready) return;
        throwerBlend ??= new(Thrower);
        heroBlend ??= new(hero);
        releaseBlend ??= new(hero);

        time = Math.Clamp(time, 0, Duration);
        if (shown < LandingTime && time >= LandingTime) HitSnow();
        shown = time;
        var thrown = Maths.Unlerp(0, MathF.Max(throwSeconds, LeastSeconds), time - WalkSeconds);
        if (time >= ReleaseTime)
        {
            Fly(time - ReleaseTime, thrown);
            return;
        }
        if (time < WalkSeconds) WalkPose(time);
        else ThrowPose(thrown);
        Hold();
    }

    /// <summary>It flies up round him, and keeps the hollow that he has made.</summary>
    private void HitSnow()
    {
        var place = landing.Position;
        landingSnow?.Spawn(place, Quaternion.Identity);
        place.Y = TerrainSurface.Find(place, null)?.HeightAt(place) ?? place.Y;
        Object.GetOrAdd<KickedSnow>().Throw(place, Vector3.Up, LandingBurst);
        var half = Facing * Vector3.Forward * (HollowLength / 2);
        Footprints.Cut(place - half, place + half, width: HollowWidth);
    }

    private void WalkPose(float time)
    {
        var share = Travel(time);
        Thrower.Place(Vector3.Lerp(Start.Position, throwSpot.Position, share), Facing);
        var metres = share * Vector3.Distance(Start.Position, throwSpot.Position);
        Loop(throwerBlend!, Clips.Walk, WalkTime(Clips.Walk, metres));
        Loop(heroBlend!, Clips.Walked, WalkTime(Clips.Walked, metres));
    }

    private void ThrowPose(float progress)
    {
        WalkPose(WalkSeconds);
        throwerBlend!.Capture();
        heroBlend!.Capture();
        Thrower.Place(throwSpot.Position, Facing);

        var release = Math.Clamp(releaseNormalized, 0.1f, 0.9f);
        var share = progress <= release ? ReleaseInClips * progress / release : Maths.Lerp(ReleaseInClips, 1, Maths.Unlerp(release, 1, progress));
        Sample(throwerBlend, Clips.Throw, share);
        Sample(heroBlend, Clips.Thrown, share);

        var fade = Maths.Smooth(progress / MathF.Min(release / 2, ThrowFade));
        throwerBlend.BlendToCurrent(fade);
        heroBlend.BlendToCurrent(fade);
    }

    private void Hold()
    {
        hero.Rotation = Facing;
        hero.Position += Grip.Holder.Position - Grip.Held.Position;
    }

    private void Fly(float seconds, float thrown)
    {
        ThrowPose(releaseNormalized);
        Hold();
        var from = heroHips.Position;
        releaseBlend!.Capture();
        ThrowPose(thrown);

        var flown = Maths.Unlerp(0, MathF.Max(flightSeconds, LeastSeconds), seconds);
        Vector3 hips;
        if (seconds < flightSeconds)
        {
            Sample(releaseBlend, heroFlight, flown);
            releaseBlend.BlendToCurrent(Maths.Smooth(flown / FlightFade));
            var to = AboveLanding(landingHipHeight);
            var pull = 2 * flightApex.Position - (from + to) / 2;       // halfway, this curve passes through the apex
            hips = Vector3.Lerp(Vector3.Lerp(from, pull, flown), Vector3.Lerp(pull, to, flown), flown);
        }
        else
        {
            var share = Maths.Unlerp(0, MathF.Max(landingSeconds, LeastSeconds), seconds - flightSeconds);
            Sample(releaseBlend, Clips.Landing, share);
            hips = AboveLanding(HipHeight(share));
        }
        hero.Rotation = Facing * Rotation.About(Vector3.Right, Maths.Smooth(flown) * forwardSomersault);
        hero.Position += hips - heroHips.Position;
    }

    private Vector3 AboveLanding(float height) => landing.Position + Object.VectorToWorld(Vector3.Up * height);

    private static void Loop(PoseBuffer figure, MotionClip clip, float seconds) => figure.Skeleton.Apply(clip, Maths.Wrap(seconds, clip.Length));
    private static void Sample(PoseBuffer figure, MotionClip clip, float share) => figure.Skeleton.Apply(clip, share * clip.Length);
}
