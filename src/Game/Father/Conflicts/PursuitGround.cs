/*
 * Keeps one slowdown factor for the ground beneath him and decides when ice makes him fall. Tick
 * samples the surface and sets the factor, which ChaseSpeed uses in a chase and Tick itself
 * applies to his routine walk. The ice has its own clock: DadChase calls Forget as a chase starts,
 * asks StepsOntoIce in its loop, and runs Slip when the answer is true.
 */
namespace Zumel.Leisure;

/// <summary>The ground under his feet: it slows him as it slows the boy, and ice throws him down.</summary>
internal sealed class PursuitGround(DadLeisureAI dad)
{
    private const float LookEvery = 0.12f, SlowdownShare = 0.65f;
    private const float FasterThanBoy = 1.04f;          // never more than this against the boy's best
    private const float SlipEvery = 6, SlipSpeed = 1, IceLookEvery = 0.08f, OverSnow = 1.2f;

    private readonly Hit[] hits = new Hit[16];
    private DaruzSnow? snow;
    private double nextLook, nextSlip, nextIceLook;
    private bool wasOnIce;
    private float factor = 1;

    public PlayerSurfaceKind Surface { get; private set; } = PlayerSurfaceKind.Wood;

    public float ChaseSpeed
    {
        get
        {
            var best = dad.Anger.Target.IfAlive?.MaximumGroundSpeed ?? dad.settings.walkSpeed * 2;
            var share = Maths.Lerp(dad.neutralPursuitSpeedRatio, dad.furiousPursuitSpeedRatio, dad.Mood.Anger);
            // With shares of 0.62 and 0.96, anger 0.5 gives 0.79 of the boy's best speed before
            // the ground factor. The floor keeps him from standing still.
            return MathF.Max(0.1f, factor * best * MathF.Min(share, FasterThanBoy));
        }
    }

    public void Tick()
    {
        if (Time.Now < nextLook || (dad.Anger.Target.IfAlive ?? Controller.instance) is not { } boy) return;
        nextLook = Time.Now + LookEvery;

        var count = Physics.CastRay(dad.Body.Position + Vector3.Up * 0.8f, -Vector3.Up, 3, hits);
        foreach (var hit in hits.AsSpan(0, count))
        {
            // Skips faces steeper than 60 degrees and the two bodies themselves. If nothing fits,
            // Surface keeps its last value.
            if (hit.Normal.Y < 0.5f || hit.Shape.Object.IsBelow(dad.Object) || hit.Shape.Object.IsBelow(boy.Object)) continue;
            Surface = boy.SurfaceForGroundHit(hit);
            break;
        }
        // He suffers 65 percent of the boy's loss: where the boy drops to half speed, the factor
        // is 0.675.
        factor = Surface == PlayerSurfaceKind.Wood ? 1
            : Maths.Lerp(1, boy.ConfiguredSpeedForSurface(Surface) / MathF.Max(0.1f, boy.MaximumGroundSpeed), SlowdownShare);
        if (dad.Busy is not (DadBusy.Anger or DadBusy.Knockdown)) dad.Body.agent.Speed = dad.Schedule.RoutineWalkSpeed * factor;
    }

    /// <summary>True at the moment he runs onto ice.</summary>
    public bool StepsOntoIce()
    {
        if (Time.Now < nextIceLook) return false;
        nextIceLook = Time.Now + IceLookEvery;
        snow ??= Scenes.Find<DaruzSnow>();
        var place = dad.Body.Position;
        var isOnIce = snow is { Alive: true } ice && ice.IsFrozen(place) && MathF.Abs(place.Y - ice.SnowSurfaceHeight(place)) < OverSnow;
        // Only the step from other ground onto ice counts. If he enters before nextSlip, he does
        // not fall later while he stays on it.
        var slips = isOnIce && !wasOnIce && Time.Now >= nextSlip && dad.LocomotionMeasuredSpeed > SlipSpeed;
        wasOnIce = isOnIce;
        return slips;
    }

    /// <summary>
    /// A chase that begins on ice counts as stepping onto it, but nextSlip stays, so the pause
    /// between falls holds across chases.
    /// </summary>
    public void Forget() => (wasOnIce, nextIceLook) = (false, 0);

    public Steps Slip()
    {
        // Counted from the start of the fall, so the two motions use up 3.7 of the 6 seconds.
        nextSlip = Time.Now + SlipEvery;
        dad.Now(DadPhase.Slipping, "Злится: поскользнулся на льду");
        dad.Body.StopAgent();
        dad.Mood.Report(MoodEventKind.IceSlip);
        dad.Voice.React(dad.eventsVoice.slip);
        yield return Wait.For(dad.Body.HomeMotion("Slip", 1, fade: 0.1f));
        yield return Wait.For(dad.Body.HomeMotion("SlipRecover", 2.7f, fade: 0.1f));
        dad.Body.ResumeAgent();
    }
}
