namespace Zumel.Leisure;

/// <summary>The tank game: chair, lid, battle, and back.</summary>
internal sealed class LaptopVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float LidTempo = 1.3f;
    private const float ChairTempo = 1.3f;
    private const float QuickTempo = 1.55f;
    private const float ArrivalPause = 0.25f;           // s
    private const float TurnSeconds = 0.35f;
    private const float StepInSeconds = 1;
    private const float SeatPause = 0.3f;               // s
    private const float LidSeconds = 3.2f;
    private const float LidPatience = 4;                // s
    private const float StandUpSeconds = 2.4f;          // that he allows for getting up
    private const float StepOutSeconds = 1.1f;          // that he allows for leaving the desk
    private const float StepOutSpeed = 1.1f;            // m/s
    private const float QuickStepOutSpeed = 1.75f;      // m/s
    private const float ShortestStepOutSeconds = 0.8f;
    private const float AngryStepOutSeconds = 0.4f;
    private const float ShortestGameSeconds = 12;
    private const float HurriedGameSeconds = 6;
    private const float TankGrace = 6;                  // s that he stays to finish a word about the game

    private static readonly Vector3 behindChair = new(0, 0, -2.5f);     // m from his place at the desk

    private ChairHands? hands;
    private double nextNearReaction;

    public override DadActivityKind Kind => DadActivityKind.LaptopTanks;
    public override DadBusy Busy => DadBusy.Laptop;
    public override bool HoldsTongue => Dad.Is(DadBusy.PrankInspection) || Dad.careDirector is { WaitingForComputerRepair: true };
    public override DadLook? Feeling => Dad.Inspection.Feeling ?? GameFeeling;

    private DadLook? GameFeeling => !Dad.Tanks.Replies ? null : Dad.Voice.SaysOneOf(Dad.tankHit.replies) ? DadLook.Glad : DadLook.Cross;

    private bool BoyComesFirst => ComputerPrank.Active is { SessionActive: true } && !Dad.ComputerCapture.MayCatch;

    public override bool IsReady(DadActivityStation station) => station.IsAvailable && Dad.careDirector is not { RepairAvailable: true };

    public override void SetUp()
    {
        if (Station?.seatFurniture is { } chair) hands = new(Dad, chair);
    }

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        try
        {
            yield return Wait.For(ComeToDesk(station, options.travelTimeoutSeconds));
            if (!Dad.Walk.arrived) yield break;

            var arrival = Time.Now;
            var isFirstRest = Dad.Opening.initialHomeVisit == station;
            var isQuick = isFirstRest && Dad.Opening.quickOpening;
            Dad.Now(DadPhase.Entering, "Занимает место");
            Dad.Body.TakeOver();
            yield return Wait.Seconds(ArrivalPause);
            if (isQuick) SitAtOnce(station);
            else yield return Wait.For(SitDown(station));

            if (ComputerPrank.Active is { PendingReaction: true } meddled)
            {
                yield return Wait.For(Dad.Meanwhile(DadBusy.PrankInspection, Dad.Inspection.InspectComputerPrank(meddled)));
                if (Dad.Inspection.computerRageQueued) yield return Wait.Frame;     // in which the chase takes him away from here
            }
            else
            {
                var seconds = LaptopPlaySeconds(options.DrawSeconds(), Time.Since(arrival), station.laptopSlideSeconds, Dad.laptop.Alive);
                yield return Wait.For(Play(Dad.Opening.WithInitialHomeRest(station, seconds), isFirstRest ? 0 : TankGrace));
                if (Dad.laptop.Alive) yield return Wait.For(LaptopGesture(opening: false, isQuick ? QuickTempo : 1));
            }
            yield return Wait.For(Leave(station, isQuick));
        }
        finally
        {
            Dad.laptop.IfAlive?.SetOpen(false);
        }
    }

    /// <summary>A boy at the laptop stands where he steps up to the desk. Whom he may not catch there, he lets finish, and waits behind the chair.</summary>
    private Steps ComeToDesk(DadActivityStation station, float within)
    {
        bool waits;
        do
        {
            waits = BoyComesFirst;
            Dad.Now(DadPhase.Walking, "Идёт к занятию");
            yield return Wait.For(waits ? Dad.Walk.Move(station.pose!.PointToWorld(behindChair), within) : WalkTo(station, within));
            if (!Dad.Walk.arrived) yield break;
            if (waits) Dad.Now(DadPhase.Choosing, "Ждёт свободный компьютер");
            while (waits && BoyComesFirst) yield return Wait.Frame;
        }
        while (waits || BoyComesFirst);
    }

    private Steps SitDown(DadActivityStation station)
    {
        station.PrepareSeat();
        yield return Wait.For(Dad.Body.TurnTo(station.pose!.Rotation, TurnSeconds));
        yield return Wait.For(Dad.Body.Align(station.pose, StepInSeconds, station.laptopStandForwardTravel - station.laptopSeatTravel));
        TakeSeat();
        Dad.Body.Trigger("LaptopSitDown");
        yield return Wait.For(Dad.Body.WaitForClip("LaptopSitDown", station.enterSeconds, station, sitting: true));
        Dad.Body.Trigger("LaptopRest");
        yield return Wait.Seconds(SeatPause);

        Dad.Now(DadPhase.Entering, "Подвигается к столу");
        yield return Wait.For(SlideLaptopSeat(station, inward: true, ChairTempo));
        if (Dad.laptop.Alive) yield return Wait.For(LaptopGesture(opening: true, 1));
    }

    /// <summary>A run on Hard begins with him in the middle of a game.</summary>
    private void SitAtOnce(DadActivityStation station)
    {
        TakeSeat();
        RideChair(station, back: 0);
        Dad.laptop.IfAlive?.SetOpen(true);
    }

    private void TakeSeat()
    {
        Dad.Body.Seated = true;
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);
    }

    /// <summary>What is left of a visit for the game, after sitting down and before getting up.</summary>
    internal float LaptopPlaySeconds(float visitSeconds, float setupSeconds, float slideSeconds, bool hasLaptop)
    {
        if (Dad.Schedule.HurriesRoutine) return HurriedGameSeconds;
        var leaving = (hasLaptop ? LidSeconds / LidTempo : 0) + SeatPause + slideSeconds / ChairTempo + StandUpSeconds + StepOutSeconds;
        return MathF.Max(ShortestGameSeconds, visitSeconds - setupSeconds - leaving);
    }

    private Steps Play(float seconds, float grace)
    {
        ShowPlaying(repairing: false);
        Dad.BeginCareActivity();
        Dad.activityTimeLeft = seconds;
        Dad.Tanks.BeginTankAudio();
        try
        {
            while (RestsOn(Dad.Tanks.TankExchangeBusy && grace > 0))
            {
                var repairing = Dad.careDirector is { WaitingForComputerRepair: true };
                ShowPlaying(repairing);
                Dad.Tanks.TickTankAudio(repairing);
                if (Dad.activityTimeLeft == 0 && !Dad.HoldForCareTask) grace -= Time.Delta;
                CountDown();
                yield return Wait.Frame;
            }
        }
        finally
        {
            Dad.EndCareActivity();
            Dad.Tanks.EndTankAudio();
        }
    }

    private void ShowPlaying(bool repairing)
    {
        Dad.Now(DadPhase.Resting, repairing ? "Ждёт ремонта танков" : "Отдыхает: LaptopTanks");
        Dad.Body.Trigger(repairing ? "LaptopRest" : "PlayTanks");
    }

    /// <summary>For a while he does not mind the boy at his elbow.</summary>
    public void LetTheBoyWatch() => nextNearReaction = Math.Max(nextNearReaction, Time.Now + MathF.Max(1, Dad.playerReactionCooldown));

    /// <summary>He grumbles at a boy who stands near him while he plays.</summary>
    public override void Tick()
    {
        if (Dad.HoldForCareTask) return;                // he has called the boy himself
        var cannotReact = !Dad.Tanks.playingTanks || Dad.Tanks.TankExchangeBusy;
        if (cannotReact || Time.Now < nextNearReaction || !DifficultyManager.PlayerThreatsAllowed) return;
        if (Controller.instance is not { } boy) return;
        if (Vector3.Distance(boy.Object.Position, Dad.Body.Position) >= Dad.playerNearDistance) return;
        if (!Dad.Senses.ClearPlayer() || !Dad.Voice.Speak(Dad.laptopPlayerReaction)) return;
        nextNearReaction = Time.Now + MathF.Max(1, Dad.playerReactionCooldown);
    }

    public override void Pose() => hands?.Pose();

    private Steps Leave(DadActivityStation station, bool isQuick)
    {
        var tempo = isQuick ? QuickTempo : 1;
        Dad.Body.Trigger("LaptopRest");
        yield return Wait.Seconds(SeatPause);
        Dad.Now(DadPhase.Leaving, "Отодвигается от стола");
        yield return Wait.For(SlideLaptopSeat(station, inward: false, ChairTempo));

        Dad.Now(DadPhase.Leaving, "Заканчивает занятие");
        yield return Wait.For(Faster(tempo, GetUp(station)));
        if (!station.approach.Alive) yield break;

        Dad.Now(DadPhase.Leaving, "Выходит из-за стола");
        var seconds = Vector3.Distance(Dad.Body.Position, station.approach.Position) / (isQuick ? QuickStepOutSpeed : StepOutSpeed);
        yield return Wait.For(Dad.Body.Align(station.approach, MathF.Max(ShortestStepOutSeconds, seconds), faceTravel: true));
    }

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        TellOfAngryExit();
        if (Dad.Body.Shown == "LaptopSitDown")          // too heavy to stop half way
            yield return Wait.For(Dad.Body.WaitForClip("LaptopSitDown", station.enterSeconds, station, sitting: true));
        else if (Dad.Body.Shown != "LaptopStandUp")
        {
            Dad.Body.Trigger("LaptopRest");
            yield return Wait.For(SlideLaptopSeat(station, inward: false, Dad.Is(DadBusy.Angry) ? MathF.Max(1, Dad.angryExitSpeed) : 1));
        }
        yield return Wait.For(GetUp(station));
        if (station.approach.Alive) yield return Wait.For(Dad.Body.Align(station.approach, AngryStepOutSeconds, faceTravel: true));
    }

    private Steps GetUp(DadActivityStation station)
    {
        Dad.Body.Trigger("LaptopStandUp");
        Dad.Body.RestoreCollider();
        yield return Wait.For(Dad.Body.WaitForClip("LaptopStandUp", station.exitSeconds, station, sitting: false));
        Dad.Body.StandUp();
    }

    public Steps LaptopGesture(bool opening, float scale) => Faster(LidTempo * scale, PlayLidGesture(opening));

    private Steps PlayLidGesture(bool opening)
    {
        var clip = opening ? "OpenLaptop" : "CloseLaptop";
        Dad.Now(opening ? DadPhase.Entering : DadPhase.Leaving, opening ? "Открывает ноутбук" : "Закрывает ноутбук");
        Dad.laptop!.BeginGesture(opening, Dad.animator);
        Dad.Body.Trigger(clip);
        yield return Wait.For(Dad.Body.WaitForClip(clip, LidPatience));
        Dad.laptop.IfAlive?.EndGesture(opening);
    }

    private Steps Faster(float tempo, Steps steps)
    {
        var usual = Dad.animator!.Speed;
        Dad.animator.Speed = usual * tempo;
        try { yield return Wait.For(steps); }
        finally { Dad.animator.IfAlive?.Speed = usual; }
    }

    /// <summary>Startled half way, he slides out from where he is, not from the desk.</summary>
    private Steps SlideLaptopSeat(DadActivityStation station, bool inward, float speedMultiplier)
    {
        var behind = Vector3.Dot(station.pose!.Position - Dad.Body.Position, station.pose.Forward);
        var from = Maths.Unlerp(0, station.laptopSeatTravel, behind);
        var to = inward ? 0 : 1;
        var seconds = MathF.Max(0.1f, station.laptopSlideSeconds) / speedMultiplier;
        Dad.Foley.Play("chair");
        return DadBody.Ease(seconds, share => RideChair(station, Maths.Lerp(from, to, share)));
    }

    /// <summary>Chair and father as one: 0 at the desk, 1 pulled back.</summary>
    private void RideChair(DadActivityStation station, float back)
    {
        station.SetLaptopSeatOffset(back);
        Dad.Body.PlaceBefore(station.pose, -station.laptopSeatTravel * back);
    }
}
