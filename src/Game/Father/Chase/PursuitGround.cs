namespace Zumel.Leisure;

/// <summary>The ground under his feet: it slows him as it slows the boy, and ice throws him down.</summary>
internal sealed class PursuitGround(DadLeisureAI dad)
{
    private const float ScanEvery = 0.12f;          // seconds
    private const float IceCheckEvery = 0.08f;      // seconds
    private const float ScanFrom = 0.8f;            // m above his feet
    private const float ScanLength = 3;             // m
    private const float OverSnow = 1.2f;            // m: higher above the ice than this he does not touch it
    private const float FlatEnough = 0.5f;          // upward share of the normal of a floor
    private const float SlowestRun = 0.1f;          // m/s
    private const float SlipsAbove = 1;             // m/s
    private const float GetUpSeconds = 3;
    private const float GetUpFade = 0.1f;           // seconds
    private const float SkidSeconds = 0.7f;         // he slides as far as he would have run in this time

    private DaruzSnow? reactionSnow;
    private double nextSurfaceScan;
    private double nextSlip;
    private double nextIceCheck;
    private bool onIceLastCheck;

    public float pursuitSurfaceFactor { get; private set; } = 1;

    /// <summary>The angrier the faster, but never much faster than the boy can be.</summary>
    public float MoodAdjustedPursuitSpeed()
    {
        var boyBest = dad.PursuitPlayer?.MaximumGroundSpeed ?? 2 * dad.settings.walkSpeed;
        var share = Maths.Lerp(dad.neutralPursuitSpeedRatio, dad.furiousPursuitSpeedRatio, dad.PursuitAnger);
        var wanted = dad.BathConsequences.bathRunMultiplier * share * (dad.aggressionRunSpeed > 0 ? dad.aggressionRunSpeed : boyBest);
        return MathF.Max(SlowestRun, pursuitSurfaceFactor * MathF.Min(wanted, boyBest * dad.maximumPlayerSpeedRatio));
    }

    public float SurfaceSpeedFactor(PlayerSurfaceKind surface)
    {
        if (surface == PlayerSurfaceKind.Wood || dad.PursuitPlayer is not { } boy) return 1;
        var boysShare = MathF.Min(1, boy.ConfiguredSpeedForSurface(surface) / MathF.Max(SlowestRun, boy.MaximumGroundSpeed));
        return Maths.Lerp(1, boysShare, dad.snowSlowdownStrength);
    }

    public void UpdatePursuitSurface()
    {
        if (Time.Now < nextSurfaceScan || dad.PursuitPlayer is not { } boy) return;
        nextSurfaceScan = Time.Now + ScanEvery;

        foreach (var hit in Physics.CastRay(dad.Body.Position + Vector3.Up * ScanFrom, -Vector3.Up, ScanLength))
        {
            if (hit.Normal.Y < FlatEnough || hit.Shape.Object.IsBelow(dad.Object) || hit.Shape.Object.IsBelow(boy.Object)) continue;
            dad.PursuitSurface = boy.SurfaceForGroundHit(hit);
            break;
        }
        pursuitSurfaceFactor = SurfaceSpeedFactor(dad.PursuitSurface);
        if (!dad.TooBusy.ToStroll && dad.Body.Shown == "Locomotion" && !dad.IsRushingToToilet)
            dad.Body.agent.Speed = dad.Schedule.RoutineWalkSpeed * pursuitSurfaceFactor;
    }

    /// <summary>A new chase begins.</summary>
    public void ForgetIce()
    {
        onIceLastCheck = false;
        nextIceCheck = 0;
    }

    /// <summary>True at the moment he runs onto ice; along it he keeps his feet.</summary>
    public bool StepsOntoIce()
    {
        if (!dad.slipOnIce || Time.Now < nextIceCheck) return false;
        nextIceCheck = Time.Now + IceCheckEvery;
        reactionSnow ??= Scenes.Find<DaruzSnow>();
        var place = dad.Body.Position;
        var wasOnIce = onIceLastCheck;
        onIceLastCheck = reactionSnow is { Alive: true } snow && snow.IsFrozen(place)
            && MathF.Abs(place.Y - snow.SnowSurfaceHeight(place)) < OverSnow;
        return onIceLastCheck && !wasOnIce && Time.Now >= nextSlip && dad.Body.agent.Velocity.Length() > SlipsAbove;
    }

    /// <summary>His feet fly up, he skids onto the ice on his back, and picks himself up.</summary>
    public Steps SlipOnFrozenBlock()
    {
        nextSlip = Time.Now + MathF.Max(1, dad.slipCooldown);
        dad.Now(DadPhase.Slipping, "Злится: поскользнулся на льду");
        dad.ReportMood(MoodEventKind.IceSlip);
        dad.Voice.React(dad.eventsVoice.slip);
        yield return Wait.For(dad.Hits.FallOnHisBack(skid: dad.Body.agent.Velocity.Flat.Length() * SkidSeconds));
        yield return Wait.For(dad.Body.Play("SlipRecover", GetUpSeconds, fade: GetUpFade));
    }
}
