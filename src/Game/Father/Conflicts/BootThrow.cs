namespace Zumel.Leisure;

/// <summary>A very angry father who can't catch up takes off a felt boot and throws it.</summary>
internal sealed class BootThrow(DadLeisureAI dad)
{
    private const string Clip = "BootThrow";
    private const float ClipSeconds = 4, FromSecond = 1.45f, UsedSeconds = 2.4f;    // the boot is off by then
    private const float Release = (FromSecond + 0.7125f * UsedSeconds) / ClipSeconds;
    private const float Fury = 25;                      // a mood below this
    private const float TurnSpeed = 240, FlightSpeed = 14;
    private const float AfterHit = 90, DownSeconds = 3.25f;
    private const float Size = 2;                       // the model is half as large as his boot

    private static readonly Vector3 shaft = new(0, 0.2f, 0);        // where he holds it

    private SceneObject? held;
    private DadBootProjectile? thrown;
    private double next;

    public DadBootProjectile? Thrown => thrown.IfAlive;
    public float CooldownLeft => MathF.Max(0, (float)(next - Time.Now));
    public bool IsThrowing => dad.Phase == DadPhase.Throwing;

    public bool MayThrow(Controller boy)
    {
        if (Time.Now < next || thrown.Alive || dad.thrownBootTemplate == null || dad.Phase != DadPhase.Chasing || dad.Mood.State is not { Mood: < Fury }) return false;
        if (!dad.Anger.MayThreaten || dad.Opening.InInitialPeace || GameRunState.Active is { CaptureInProgress: true }) return false;
        if (!boy.AcceptsGameplayInput || boy.HasVehicleSeatControls || boy.IsAutomaticTraversal) return false;
        var distance = Vector3.Distance(boy.Object.Position, dad.Body.Position);
        return distance >= dad.bootMinimumDistance && distance <= dad.bootMaximumDistance && dad.Senses.IsClearTo(boy);
    }

    public Steps Throw(Controller boy)
    {
        dad.Now(DadPhase.Throwing, "Замахивается сапогом");
        dad.Body.StopAgent();
        held = dad.thrownBootTemplate!.Clone(dad.Object);
        held.LocalScale *= Size;
        held.IsEnabled = true;
        try
        {
            var tempo = UsedSeconds / MathF.Max(0.8f, dad.bootThrowSeconds);
            yield return Wait.For(dad.Body.HomeMotion(Clip, ClipSeconds, share =>
            {
                if (!dad.aggressive || !boy.Alive) dad.Body.Trigger("Locomotion");       // he lets it be
                else if (held != null) TakeAim(boy, share);
            }, tempo, fade: 0.19f, from: FromSecond));
        }
        finally
        {
            held.IfAlive?.Destroy();
            held = null;
            dad.Body.ResumeAgent();
        }
    }

    private void TakeAim(Controller boy, float share)
    {
        var way = (boy.Object.Position - dad.Body.Position).Flat;
        if (way.Length() > 0.1f) dad.Object.Rotation = Rotation.Towards(dad.Object.Rotation, Rotation.Look(way), TurnSpeed * Time.Delta);
        if (share < Release) return;

        held!.SetParent(null);
        thrown = held.Add<DadBootProjectile>();
        var goal = boy.Capsule.Bounds.Center;
        thrown.Launch(dad, boy, goal, Math.Clamp(Vector3.Distance(held.Position, goal) / FlightSpeed, 0.45f, 1.45f));
        held = null;
        next = Time.Now + MathF.Max(1, dad.bootThrowCooldown);
        dad.Son.OfferSon(SonCue.Boot);
    }

    /// <summary>The boy is on the floor: one boot is enough for a long time, and now he can be caught.</summary>
    public void HasHit(Controller boy)
    {
        next = Time.Now + AfterHit;
        if (boy == dad.Anger.Target) dad.Anger.GoOnFor(DownSeconds);
    }

    /// <summary>The boot in his fist.</summary>
    public void Pose()
    {
        if (held == null || dad.Body.Find(Bone.RightHand) is not { } hand || dad.Body.Find(Bone.RightMiddle1) is not { } finger) return;
        var along = (finger.Position - hand.Position).Normalized;
        var turn = Rotation.Look(along, -hand.Up);
        held.Place((hand.Position + finger.Position) / 2 - turn * (shaft * held.WorldScale), turn);
    }
}
