namespace Zumel.Leisure;

/// <summary>Shashlik: he takes a skewer from the brazier and eats it on the bench of the gazebo.</summary>
internal sealed class ShashlikVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float SeatClearance = 0.9f;       // m that he stands before the bench
    private const float HandAside = 0.3f;           // m from his middle to the skewer that he takes
    private const float TurnSeconds = 0.4f;
    private const float StepInSeconds = 0.45f;
    private const float BiteSeconds = 3.1f;
    private const float TornOffAt = 0.53f;          // share of a bite
    private const float ThrownAt = 0.74f;           // share of throwing the skewer away

    private bool isBiting;

    public HeldSkewer Skewer { get; } = new(dad);

    public override DadActivityKind Kind => DadActivityKind.Shashlik;
    public override DadBusy Busy => DadBusy.Shashlik;

    /// <summary>He talks with his mouth full, but not with the meat between his teeth.</summary>
    public override bool HoldsTongue => isBiting && Dad.Body.Progress is < 0.6f or > 0.75f;
    public override bool HoldsGaze => isBiting;

    private MotionGraph Carrying => field ??= Dad.Body.CarryingClips("ShashlikMotion/ShashlikCarry");

    public override bool IsReady(DadActivityStation station) =>
        station.brazier is { Alive: true } brazier ? brazier.CanPlanFoodVisit || WantsGrillCheck(brazier) : station.foodReady;

    /// <summary>Once in a run he comes to see why there is no smoke.</summary>
    private bool WantsGrillCheck(BrazierCooking brazier) =>
        !Dad.Meals.grillChecked && Time.Since(Dad.Opening.careRoutineBegan) >= Dad.grillCheckDelay
        && brazier.State is BrazierCooking.CookingState.Empty or BrazierCooking.CookingState.Loading;

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        Skewer.PrepareSkewer();
        if (station.pose is not { Alive: true } seat || Skewer.PieceCount == 0)
        {
            Dad.Walk.GiveUp(station.pose.Alive ? "Не загружены куски шашлыка" : "Не настроено сиденье беседки");
            yield break;
        }
        var timeout = options.travelTimeoutSeconds;
        try
        {
            yield return Wait.For(WalkTo(station, timeout, station.preparation));
            if (!Dad.Walk.arrived) yield break;
            var brazier = station.brazier.IfAlive;
            yield return Wait.For(StepUp(station.preparation!, NextSkewer(brazier)));

            var isBurnt = brazier is { NeedsBurntInspection: true };
            if (!Dad.Meals.ObserveFoodOnArrival(station, brazier?.HasCookedSkewers ?? station.foodReady))
            {
                if (brazier is not { IsBurning: true }) yield return Wait.For(Protest(isBurnt, brazier));
                yield break;
            }
            yield return Wait.For(TakeSkewer(brazier));
            if (Dad.Walk.arrived) yield return Wait.For(CarryToBench(station, seat, timeout));
            if (!Dad.Walk.arrived) yield break;

            yield return Wait.For(EatOnBench(seat));
            yield return Wait.For(Dad.Walk.MoveDirect(station.approach!.Position, timeout, finishBeforeSwitch: true));
        }
        finally
        {
            isBiting = false;
            if (Dad.heldSkewer.Alive) Dad.Props.Drop(Dad.heldSkewer);
            Skewer.LetGo();
            Dad.activityTimeLeft = 0;
            Dad.Body.Carry(null);
        }
    }

    private static SceneObject? NextSkewer(BrazierCooking? brazier) => brazier?.skewers.ElementAtOrDefault(brazier.Portions - 1);

    /// <summary>So that the skewer lies before his right hand.</summary>
    private Steps StepUp(SceneObject place, SceneObject? skewer)
    {
        var aside = skewer.Alive ? Vector3.Dot(skewer.Position - place.Position, place.Right) - HandAside : 0;
        return Dad.Body.Align(place.Position + place.Right * aside, place.Rotation, TurnSeconds);
    }

    private Steps Protest(bool isBurnt, BrazierCooking? brazier) => isBurnt
        ? Dad.Stomp.Protest(Dad.Voice.PickPhrase(Dad.eventsVoice.burntMeat) ?? Dad.burntGrillShout, "Злится: шашлык сгорел",
            Grievance.BurntMeat)
        : Dad.Stomp.Protest(Dad.Voice.PickPhrase(Dad.eventsVoice.noMeat) ?? Dad.missingGrillShout, "Злится: нет шашлыка",
            Grievance.NoMeat, isPutRight: () => brazier is { IsBurning: true });

    private Steps TakeSkewer(BrazierCooking? brazier)
    {
        bool? hasPortion = null;
        Dad.Now(DadPhase.Preparing, "Берёт шампур за рукоять");
        Skewer.ReachFor(NextSkewer(brazier));
        yield return Wait.For(Dad.Body.Play("ShashlikPickup", 2.2f, share =>
        {
            if (share < HeldSkewer.TakenAt || hasPortion != null) return;
            hasPortion = brazier?.TryTakeCookedSkewer() ?? true;
            if (hasPortion == true) Skewer.GripSkewer();
        }));
        if (hasPortion == true) Dad.Body.Carry(Carrying);
        else Dad.Walk.GiveUp("");
    }

    private Steps CarryToBench(DadActivityStation station, SceneObject seat, float timeout)
    {
        Dad.Now(DadPhase.Preparing, "Идёт от мангала к беседке");
        yield return Wait.For(Dad.Walk.MoveDirect(station.approach!.Position, timeout, throughWaypoint: true));
        if (!Dad.Walk.arrived) yield break;
        Dad.Now(DadPhase.Entering, "Подходит к скамейке");
        yield return Wait.For(Dad.Walk.MoveDirect(seat.Position + seat.Forward * SeatClearance, timeout));
    }

    private Steps EatOnBench(SceneObject seat)
    {
        yield return Wait.For(Dad.Body.Align(seat, StepInSeconds, SeatClearance));
        Dad.Now(DadPhase.Entering, "Садится на скамейку");
        yield return Wait.For(SitDown("ShashlikSit", seat, SeatClearance));
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);

        for (var piece = 0; piece < Skewer.PieceCount && Dad.Schedule.requested == null; piece++) yield return Wait.For(Bite(piece));

        Dad.Now(DadPhase.Leaving, "Убирает пустой шампур");
        yield return Wait.For(Dad.Body.Play("ShashlikDiscard", 1.5f, share =>
        {
            if (share <= ThrownAt || !Dad.heldSkewer.Alive) return;
            Dad.Props.Drop(Dad.heldSkewer);
            Skewer.LetGo();
        }));
        Dad.Body.Carry(null);
        Dad.Now(DadPhase.Leaving, "Встаёт со скамейки");
        yield return Wait.For(GetUp(seat));
    }

    private Steps Bite(int piece)
    {
        Dad.Now(DadPhase.Resting, $"Ест шашлык: кусок {piece + 1} из {Skewer.PieceCount}");
        Dad.activityTimeLeft = (Skewer.PieceCount - piece) * BiteSeconds;
        isBiting = true;
        Skewer.Bite(piece);
        yield return Wait.For(Dad.Body.Play($"ShashlikBite{piece}", BiteSeconds, share =>
        {
            var gape = 90 * DadArms.During(share, 0.27f, 0.38f, 0.58f, 0.69f);
            var chewing = 14 * MathF.Sin(26 * share);
            Dad.Face.OpenMouth(MathF.Max(gape, chewing));
            if (share >= TornOffAt) Skewer.BiteOff(piece);
        }));
        Skewer.Bite(-1);
        isBiting = false;
    }

    private Steps GetUp(SceneObject seat) => GetUp("ShashlikStand", "ShashlikSit", seat, SeatClearance);

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        TellOfAngryExit();
        return GetUp(station.pose!);
    }
}
