namespace Zumel.Leisure;

/// <summary>A very angry father who can't catch up takes off a felt boot and throws it.</summary>
internal sealed class BootThrow(DadLeisureAI dad)
{
    private const float FuriousMood = 25;           // he throws only below this
    private const float FromSecond = 1.45f;         // of the clip: the boot is off by then
    private const float UsedSeconds = 2.4f;         // of the clip
    private const float ShortestThrow = 0.8f;       // seconds
    private const float FadeShare = 0.14f;          // of the throw, in which it comes, and in which it goes
    private const float BreakOffSeconds = 0.3f;     // in which it fades when something else takes hold of him
    private const float ReleaseShare = 0.7125f;     // of the throw
    private const float FlightSpeed = 14;           // m/s
    private const float ShortestFlight = 0.45f;     // seconds
    private const float LongestFlight = 1.45f;      // seconds
    private const float PauseAfterHit = 90;         // seconds
    private const float ChaseAfterHit = 3.25f;      // seconds
    private const float ModelScale = 2;             // the model is half as large as his boot

    private static readonly Vector3 bootGrip = new(0, 0.2f, 0);     // where he holds it

    private readonly Pose animated = new();
    private SceneObject? heldBoot;
    private float bootProgress;                     // share of the throw
    private float weight;                           // of its pose, when he last threw
    private double thrownAt = double.NegativeInfinity;
    private double nextBootThrow;
    private bool isInSock;

    /// <summary>In the air, or still lying about.</summary>
    public DadBootProjectile? activeBoot { get; private set; }
    public float CooldownLeft => MathF.Max(0, -Time.Since(nextBootThrow));

    public bool CanThrowBoot()
    {
        if (Time.Now < nextBootThrow || activeBoot.Alive || dad.thrownBootTemplate == null || dad.bootThrowClip == null) return false;
        if (dad.Mood.State is not { Mood: < FuriousMood }) return false;
        if (dad.Opening.InInitialPeace || GameRunState.Active is { CaptureInProgress: true }) return false;
        if (dad.PursuitPlayer is not { AcceptsGameplayInput: true, HasVehicleSeatControls: false } boy) return false;
        var distance = Vector3.Distance(boy.Object.Position, dad.Body.Position);
        return distance >= dad.bootMinimumDistance && distance <= dad.bootMaximumDistance && dad.Senses.ClearPlayer();
    }

    public Steps ThrowBoot()
    {
        if (dad.PursuitPlayer is not { } boy) yield break;
        var seconds = MathF.Max(ShortestThrow, dad.bootThrowSeconds);
        dad.Now(DadPhase.Throwing, "Замахивается сапогом");
        heldBoot = dad.thrownBootTemplate!.Clone(dad.Object);
        heldBoot.LocalScale *= ModelScale;
        heldBoot.IsEnabled = true;
        dad.Body.Trigger("Locomotion");
        dad.Foley.Play("cork");
        try
        {
            var began = Time.Now;
            bootProgress = 0;
            while (bootProgress < 1 && boy.Alive && dad.IsAggressive && !GameRunState.IsRunOver)
            {
                bootProgress = Time.Since(began) / seconds;
                if (heldBoot != null) dad.Chase.TurnTo(dad.reactionPlayer!.Position);
                if (bootProgress >= ReleaseShare) ReleaseBoot(boy);
                yield return Wait.Frame;
            }
        }
        finally
        {
            heldBoot.IfAlive?.Destroy();
            heldBoot = null;
        }
    }

    private void ReleaseBoot(Controller boy)
    {
        if (heldBoot == null) return;
        PlaceHeldBoot();
        heldBoot.SetParent(null);
        dad.Foley.Play("swish");
        var target = boy.Capsule.Bounds.Center;
        activeBoot = heldBoot.Add<DadBootProjectile>();
        var seconds = Math.Clamp(Vector3.Distance(heldBoot.Position, target) / FlightSpeed, ShortestFlight, LongestFlight);
        activeBoot.Launch(dad, boy, target, seconds);
        heldBoot = null;
        nextBootThrow = Time.Now + MathF.Max(1, dad.bootThrowCooldown);
        dad.Son.OfferSon(SonCue.Boot);
    }

    /// <summary>The boy is on the floor: one boot is enough for a long time, and now he can be caught.</summary>
    public void NotifyBootHit(Controller boy)
    {
        nextBootThrow = Time.Now + PauseAfterHit;
        if (dad.Anger.chasing && boy == dad.PursuitPlayer) dad.Anger.GoOnFor(ChaseAfterHit);
    }

    /// <summary>Trunk and arms throw; his legs go on as they are.</summary>
    public void UpdateBootThrowPose()
    {
        UpdateFoot();
        if (dad.Phase == DadPhase.Throwing)
        {
            weight = DadArms.During(bootProgress, 0, FadeShare, 1 - FadeShare, 1);
            thrownAt = Time.Now;
        }
        var rest = weight * (1 - Maths.Smooth(Time.Since(thrownAt) / BreakOffSeconds));
        if (rest <= 0 || dad.bootThrowClip is not { } clip || dad.animator?.Get<Skeleton>() is not { } figure) return;
        figure.Read(animated);
        figure.Apply(clip, FromSecond + UsedSeconds * bootProgress, rest);
        for (var i = 0; i < animated.Bones.Length; i++)
        {
            var bone = figure.Bones[i];
            if (!IsOfHisLegs(bone)) continue;
            bone.LocalPosition = animated.Bones[i].Position;
            bone.LocalRotation = animated.Bones[i].Rotation;
        }
        PlaceHeldBoot();
    }

    /// <summary>He hops after the boy in one sock until the boot is gone; then he has it on again.</summary>
    private void UpdateFoot()
    {
        var isOff = heldBoot.Alive || activeBoot.Alive;
        if (isInSock != isOff) FeltBoots.Wear(dad.Object, isRightOff: isOff);
        isInSock = isOff;
    }

    private bool IsOfHisLegs(SceneObject bone) => bone == dad.Body.Find(Bone.Hips)
        || dad.Body.Find(Bone.LeftUpperLeg) is { } left && bone.IsBelow(left)
        || dad.Body.Find(Bone.RightUpperLeg) is { } right && bone.IsBelow(right);

    /// <summary>The boot in his fist.</summary>
    private void PlaceHeldBoot()
    {
        if (heldBoot == null) return;
        if (dad.Body.Find(Bone.RightHand) is not { } hand || dad.Body.Find(Bone.RightMiddle1) is not { } finger) return;
        var turn = Rotation.Look(finger.Position - hand.Position, -hand.Up);
        heldBoot.Place((hand.Position + finger.Position) / 2 - turn * (bootGrip * heldBoot.WorldScale), turn);
    }
}
