namespace Zumel.Leisure;

/// <summary>His seat is on fire: out of the bath, head first into the snow, over and over in it, and back for his coat.</summary>
internal sealed class BathBurnComedy(DadLeisureAI dad)
{
    private const float LeapTempo = 3.5f;               // off the bench
    private const float Acceleration = 18;              // m/s²
    private const float EscapeTimeout = 35;             // s
    private const float RunUpTimeout = 8;               // s
    private const float BlindDive = 1.5f;               // m, without a landing place
    private const float LandedHips = 0.32f;             // m above the snow
    private const float HopHeight = 0.28f;              // m
    private const float TouchDown = 0.55f;              // share of the dive from which the snow carries him
    private const float Turns = 2.5f;                   // so he ends on his back
    private const float Wobble = 0.035f;                // share of the roll
    private const float SettleSeconds = 0.6f;
    private const float SeatedHips = 0.27f;             // m above the snow
    private const float RiseTempo = 1.25f;
    private const float RisenShare = 0.78f;             // of the clip: he is on his feet
    private const float ClothesTimeout = 45;            // s
    private const float MapReach = 1.5f;                // m

    private readonly BurnPivot pivot = new(dad);
    private readonly BurnPose pose = new(dad);
    private readonly BurnFire fire = new(dad);

    public BurnPhase Phase { get; private set; }

    /// <summary>The state in which he gets from one place to another.</summary>
    public string Gait => Phase == BurnPhase.Dress ? "Run" : "BathBurnRun";

    private Walker Agent => dad.Body.agent;

    public void BeginBathComedy() => dad.TakeOver(DadBusy.BathBurn | DadBusy.Anger, Play);

    private Steps Play(InterruptedVisit interrupted)
    {
        if (dad.CurrentOutfit != DadOutfit.Bath && !dad.Wardrobe.SetOutfit(DadOutfit.Bath, preservePose: false)) yield break;
        try
        {
            yield return Wait.For(Escape(interrupted));
            if (!dad.Walk.arrived) yield break;

            var target = dad.bathSnowLanding.IfAlive?.Position ?? dad.Body.Position + dad.Body.Forward * BlindDive;
            var way = (target - dad.Body.Position).Flat;
            var facing = way.Length() > 0.01f ? Rotation.Look(way) : dad.Object.Rotation;
            target.Y = dad.Snow.BurnSnowSurface(target);
            yield return Wait.For(Dive(target, facing));
            fire.Splash(target);
            yield return Wait.For(Roll(target, facing));
            fire.StopBurnHeat(clearSmoke: false);
            yield return Wait.For(SitUp(facing * Rotation.Euler(0, 180, 0)));
            yield return Wait.For(GetUp());
            yield return Wait.For(Dress());
        }
        finally
        {
            CleanupBathComedy();
        }
        if (dad.Anger.MayThreaten) dad.BathConsequences.QueueChase(burnt: true);
    }

    private void Enter(BurnPhase phase, string status)
    {
        Phase = phase;
        dad.Now(DadPhase.Burning, status);
    }

    private Steps Escape(InterruptedVisit interrupted)
    {
        const string status = "Ай! Выбегает из бани, держась за зад";
        Phase = BurnPhase.Escape;
        dad.Now(dad.Phase, status);
        fire.Light();
        dad.animator!.Speed = LeapTempo;
        yield return Wait.For(interrupted.Leave());

        Enter(BurnPhase.Escape, status);
        var takeoff = dad.bathDiveTakeoff.IfAlive;
        yield return Wait.For(BathEscapeMove(dad.bathBurnExit, EscapeTimeout, stop: takeoff == null, dad.bathEscapeSpeed));
        if (!dad.Walk.arrived) dad.Walk.GiveUp("Нет пути из бани к снежному участку");
        if (!dad.Walk.arrived || takeoff == null) yield break;

        Enter(BurnPhase.RunUp, "Бежит дальше, держась за зад");
        dad.animator.Speed = dad.bathRunupSpeed / dad.bathEscapeSpeed;
        yield return Wait.For(BathEscapeMove(takeoff, RunUpTimeout, stop: false, dad.bathRunupSpeed));
        dad.animator.Speed = 1;
    }

    private Steps BathEscapeMove(SceneObject? point, float timeout, bool stop, float speed)
    {
        Agent.Speed = speed;
        Agent.Acceleration = Acceleration;
        Agent.BrakesAtEnd = stop;
        return dad.Walk.MoveDirect(point.IfAlive?.Position, timeout, throughWaypoint: !stop);
    }

    private Steps Dive(Vector3 target, Quaternion facing)
    {
        var origin = dad.Body.Position;
        var hipStart = dad.Body.Find(Bone.Hips)?.Position ?? origin;
        dad.Object.Rotation = facing;
        pivot.BeginBurnPivot();
        Enter(BurnPhase.Dive, "Падает на руки и живот в снег");
        dad.Body.FadeTo("BathBurnDive", 0.16f);
        return DadBody.Over(dad.bathDiveSeconds, share =>
        {
            var eased = Maths.Smooth(share);
            var hop = Vector3.Up * (HopHeight * MathF.Sin(MathF.PI * share));
            var hips = Vector3.Lerp(hipStart, target + Vector3.Up * LandedHips, share) + hop;
            dad.Object.Position = Vector3.Lerp(origin, target, share);
            pivot.Hold(hips, facing * Rotation.Euler(90 * eased, 0, 0), contact: Maths.Unlerp(TouchDown, 1, share));
        });
    }

    /// <summary>To his left, like a log.</summary>
    private Steps Roll(Vector3 origin, Quaternion facing)
    {
        Enter(BurnPhase.Roll, "Остужается: перекатывается в снегу");
        dad.Body.FadeTo("BathBurnProne", 0.2f);
        return DadBody.Over(dad.bathRollSeconds, share =>
        {
            var eased = share - MathF.Sin(MathF.Tau * share) / MathF.Tau;
            var radians = (eased + Wobble * MathF.Sin(3 * MathF.Tau * eased)) * Turns * MathF.Tau;
            var place = origin - facing * Vector3.Right * (radians * dad.bathRollRadius);
            dad.Object.Position = place with { Y = dad.Snow.BurnSnowSurface(place) };
            var rolled = facing * Rotation.Euler(90, 0, 0) * Rotation.Euler(0, float.RadiansToDegrees(radians), 0);
            pivot.Hold(dad.Body.Position + Vector3.Up * dad.bathRollRadius, rolled, contact: 1);
        });
    }

    private Steps SitUp(Quaternion upright)
    {
        Enter(BurnPhase.Settle, "Садится с опорой на руки перед подъёмом");
        var lying = pivot.Rotation;
        dad.Object.Rotation = upright;
        dad.Body.FadeTo("BathBurnGetUpReady", 0.55f);
        return DadBody.Ease(SettleSeconds, share =>
        {
            var hips = dad.Body.Position + Vector3.Up * Maths.Lerp(dad.bathRollRadius, SeatedHips, share);
            pivot.Hold(hips, Quaternion.Slerp(lying, upright, share), contact: 1);
        });
    }

    private Steps GetUp()
    {
        Enter(BurnPhase.GetUp, "Встаёт из снега");
        pivot.Hold(hips: null, dad.Object.Rotation, contact: 1);
        dad.Body.FadeTo("BathBurnGetUp", 0.1f);
        dad.animator!.Speed = RiseTempo;
        yield return Wait.Seconds(RisenShare * (dad.bathRecoveryClip?.Length ?? dad.bathGetUpSeconds) / RiseTempo);
        dad.animator.Speed = 1;
        pivot.RestoreBurnPivot(preserveStanding: true);
    }

    private Steps Dress()
    {
        Enter(BurnPhase.Dress, "Бежит за одеждой");
        dad.Body.FadeTo(Gait, 0.3f);
        Agent.Speed = dad.bathEscapeSpeed;
        Agent.BrakesAtEnd = true;
        return dad.Wardrobe.FetchCoat(ClothesTimeout, "Ищет путь к одежде");
    }

    private void CleanupBathComedy()
    {
        Phase = BurnPhase.None;
        pivot.RestoreBurnPivot(preserveStanding: false);
        fire.StopBurnEffects();
        Agent.BrakesAtEnd = true;
        dad.Anger.EndChase();
    }

    public void UpdateBathComedyEffects()
    {
        if (Phase != BurnPhase.None || pose.IsHeld) pose.Apply(Phase, pivot.Rotation);
        if (Phase == BurnPhase.None) return;
        pivot.Apply(Phase);
        fire.Update(Phase);
    }

    public void TestBathOverheat()
    {
        if (!dad.IsActive) return;
        if (WhyNoTest(out var start) is { } reason)
        {
            Log.Warn("Тест перегрева: " + reason, dad);
            return;
        }
        dad.CancelActivityFlow();
        dad.Anger.StopReactions();
        dad.CleanupActivity();
        dad.BathConsequences.ResetBathConsequences();
        dad.ResumeSchedule();
        if (Agent.Warp(start)) BeginBathComedy();
        else Log.Warn("Тест перегрева: не удалось перенести Вуню в баню.", dad);
    }

    private string? WhyNoTest(out Vector3 start)
    {
        start = default;
        if (dad.Is(DadBusy.Dog | DadBusy.CarTheft | DadBusy.ComputerCapture) || dad.IsSlapping)
            return "дождитесь окончания захвата игрока или сценки с собакой.";
        var approach = dad.Choice.FirstOf(DadActivityKind.Bath)?.approach;
        if (approach == null || !dad.bathAnimator.Alive || !dad.bathBurnExit.Alive || !dad.bathSnowLanding.Alive)
            return "не настроены модель, NavMesh или точки бани и снега.";
        if (!Walking.Nearest(approach.Position, MapReach, out start) || !Walking.Nearest(dad.bathBurnExit.Position, MapReach, out var exit))
            return "точки бани находятся вне NavMesh.";
        return Walking.Find(start, exit, new()) == PathStatus.Complete ? null : "нет полного пути из бани в снег.";
    }
}
