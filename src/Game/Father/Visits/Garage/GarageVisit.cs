/*
 * Runs a whole garage visit as a chain of steps: Run hands a task to RunGarageVisit, which binds a
 * car, brings him in, saves the car's pose, does the task, cleans up and walks him out. Success
 * travels in Dad.Walk.arrived, which the walks set and later stages check before they go on. The
 * chosen task and the Resting phase together decide what he says and feels. When he is startled in
 * or under the car, LeaveInterruptedActivity gets him out, and CleanupGarage serves that way, the
 * normal end and switching off.
 */
namespace Zumel.Leisure;

/// <summary>The garage: he opens the gates, lies under his car, works on its engine or listens to its radio, and shuts them.</summary>
internal sealed class GarageVisit : DadVisit
{
    private const float TurnSeconds = 0.35f;
    private const float ShortVisitSeconds = 4;
    private const float BendSeconds = 0.55f;            // over the engine and up again
    private const string RubHands = "GarageRubHands";
    private const float RubSeconds = 2;
    private const float HandsUpSeconds = 0.75f;         // into that clip
    private const float WrenchDelay = 0.6f;             // s
    private const float AnswerSeconds = 2;              // of his work are left as long as he waits for a tool
    private const float FirstWordSeconds = 1.5f;
    private const float DoorSeconds = 0.8f;
    private const float DoorPause = 0.2f;               // s
    private const float AngryStepSeconds = 0.5f;
    private const float QuickestCrawl = 0.4f;           // s
    private const int WayOutRetries = 2;
    private const float RetryPause = 1;                 // s
    private const float RetryTimeout = 12;              // s

    private readonly CarSeat seat;
    private readonly CarCrawl crawl;

    public GarageVisit(DadLeisureAI dad) : base(dad)
    {
        Gates = new(dad);
        Motions = new(dad);
        Handling = new(dad);
        Wrench = new(dad);
        Radio = new(dad);
        // Seat and crawl work with the visit's own Motions and Handling, so those must exist
        // first. The seat back returns to the angle that this same Handling stored in SavePose.
        seat = new(dad, Motions, Handling);
        crawl = new(dad, Motions, Handling);
    }

    public GarageGates Gates { get; }
    public GarageMotions Motions { get; }
    public CarHandling Handling { get; }
    public HeldWrench Wrench { get; }
    public GarageRadio Radio { get; }
    public DadGarageTask currentGarageTask { get; private set; }

    public override DadActivityKind Kind => DadActivityKind.GarageRepair;
    public override DadBusy Busy => DadBusy.Garage;
    public override bool HoldsHim => seat.HoldsHim || crawl.HoldsHim;
    public override bool HoldsTongue => RestsAt(DadGarageTask.Music);
    public override bool HoldsGaze => HoldsHim;
    public override DadLook? Feeling => RestsAt(DadGarageTask.Music) ? DadLook.Glad : null;

    public override DadPhraseBank? OwnChatter =>
        RestsAt(DadGarageTask.UnderCar) ? Dad.underCarSpeech : RestsAt(DadGarageTask.Engine) ? Dad.engineSpeech : null;

    /// <summary>
    /// Both must hold. The task is set before he walks to his place, but HoldsTongue, Feeling and
    /// OwnChatter change only once the phase is Resting, and change back when he begins to leave.
    /// </summary>
    private bool RestsAt(DadGarageTask task) => currentGarageTask == task && Dad.Phase == DadPhase.Resting;

    /// <summary>False while the theft of his car is under way.</summary>
    public bool CanStartOpeningGarage() =>
        Scenes.FindAll<CarEscapeDirector>().TrueForAll(theft => theft.dad != Dad || theft.AllowsGarageVisit);

    public override void SetUp()
    {
        // Binding before any visit lets the gates answer DeferGarageAutoOpen and IsGarageGate from
        // the start. BindGarage binds again, since the car may be another by then.
        if (Dad.garageCar.Alive) Gates.Bind(Dad.garageCar.Object);
    }

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        // DoOneTask is an iterator, so nothing in it runs until RunGarageVisit waits for it: the
        // task is picked when he is inside. Whether the visit is short is read here, before he
        // sets off.
        var task = DoOneTask(options.travelTimeoutSeconds, Dad.Opening.IsShortGarageVisit);
        return RunGarageVisit(station, options, task, "Идёт к гаражным воротам");
    }

    /// <summary>In through the gates, the <paramref name="work"/>, and out again. It counts when all of that has arrived.</summary>
    public Steps RunGarageVisit(DadActivityStation station, DadActivityOptions options, Steps work, string status)
    {
        // Cleared first, so that leaving early does not pass for an arrival left over from an
        // earlier walk.
        Dad.Walk.arrived = false;
        if (!CanStartOpeningGarage()) yield break;
        if (!BindGarage(station))
        {
            Dad.Walk.GiveUp("Не найдена активная машина с пивотами капота, двери и кресла");
            yield break;
        }
        var (gatePlace, gateFacing) = Gates.GarageGateWait(station, Dad.garageCar!.Object);
        try
        {
            Dad.Now(DadPhase.Walking, status);
            yield return Wait.For(GoIn(gatePlace, gateFacing, options.travelTimeoutSeconds));
            // The finally block still runs, but the way out is skipped. No pose has been saved for
            // this visit yet, so RestorePose has no part to put back.
            if (!Dad.Walk.arrived) yield break;
            Handling.SavePose();                // not before: the boy may have had a door open
            yield return Wait.For(work);
        }
        finally
        {
            CleanupGarage();
        }

        // Taken now because the walks in GoOut set arrived anew. A failed task is thus still
        // reported after a good way out, and he leaves and shuts the gates either way.
        var trouble = Dad.Walk.arrived ? null : Dad.lastNavigationError;
        yield return Wait.For(GoOut(gatePlace, gateFacing, options.travelTimeoutSeconds));
        if (trouble != null) Dad.Walk.GiveUp(trouble);
    }

    private bool BindGarage(DadActivityStation station)
    {
        var gates = station.approach!.Position;
        // A car that is set and alive wins, however far off. Otherwise the rig nearest to the
        // station is taken and kept in garageCar for later visits; with no rig at all this is null
        // and fails the test below.
        var car = Dad.garageCar.IfAlive ?? Scenes.FindAll<GarageZhiguliRigV3>().MinBy(rig => Vector3.Distance(rig.Object.Position, gates));
        if (car is not { IsActive: true, hoodHinge.Alive: true, driverBackHinge.Alive: true, frontLeftHinge.Alive: true }) return false;
        Dad.garageCar = car;
        Gates.Bind(Dad.garageCar.Object);
        return true;
    }

    private Steps GoIn(Vector3 gatePlace, Quaternion gateFacing, float timeout)
    {
        yield return Wait.For(Dad.Walk.Move(gatePlace, timeout));
        if (!Dad.Walk.arrived) yield break;
        yield return Wait.For(Dad.Body.Align(gatePlace, gateFacing, TurnSeconds));
        yield return Wait.For(Gates.Open());
        // Open stops waiting after its patience runs out, whether or not the leaves have moved far
        // enough, so the result has to be checked here.
        if (!Gates.AreOpen)
        {
            Dad.Body.Trigger("Locomotion");
            Dad.Walk.GiveUp("Ворота гаража заблокированы");
            yield break;
        }

        foreach (var theft in Scenes.FindAll<CarEscapeDirector>())
        {
            if (theft.car != Dad.garageCar) continue;
            yield return Wait.For(theft.RemovePlayerForGarageVisit(Dad));
            // The theft's answer goes into arrived, the flag that RunGarageVisit reads next: a
            // refusal here ends the visit like a failed walk.
            Dad.Walk.arrived = theft.AllowsGarageVisit;
            if (!Dad.Walk.arrived) yield break;
        }
    }

    private Steps DoOneTask(float timeout, bool shortVisit)
    {
        var isTest = Dad.forceTestActivity;
        // A fixed test task comes before a short visit, and that before chance. RandomOne in test
        // mode falls through to the other two.
        if (isTest && Dad.garageTestTask != DadGarageTask.RandomOne) currentGarageTask = Dad.garageTestTask;
        else if (shortVisit) currentGarageTask = DadGarageTask.UnderCar;
        else currentGarageTask = Dice.Game.Pick([DadGarageTask.UnderCar, DadGarageTask.Engine, DadGarageTask.Music]);
        // Outside test mode the tool quest has the last word and can turn even a short visit into
        // engine work.
        if (!isTest && Dad.GarageToolQuest?.BeginGarageVisit(shortVisit) == true) currentGarageTask = DadGarageTask.Engine;

        yield return Wait.For(currentGarageTask switch
        {
            DadGarageTask.UnderCar => GarageUnderCar(timeout, shortVisit),
            DadGarageTask.Engine => GarageEngine(timeout),
            _ => GarageMusic(timeout),
        });
    }

    private Steps GarageUnderCar(float timeout, bool shortVisit)
    {
        yield return Wait.For(Motions.GarageApproach(Motions.LiePlace, timeout));
        if (!Dad.Walk.arrived) yield break;
        yield return Wait.For(crawl.CrawlUnder());

        Dad.Now(DadPhase.Resting, "Отдыхает: ремонт под машиной");
        Dad.Body.Trigger("GarageUnderRepair");
        Wrench.GarageWrench(true);
        // A short visit only ever cuts the time: 8 s becomes 4, while 3 s would stay 3.
        yield return Wait.For(GarageHold(shortVisit ? MathF.Min(Dad.underCarSeconds, ShortVisitSeconds) : Dad.underCarSeconds, repair: false));
        Wrench.GarageWrench(false);
        yield return Wait.For(crawl.CrawlOut(Dad.garageCrawlSeconds));
    }

    private Steps GarageEngine(float timeout)
    {
        yield return Wait.For(Motions.GarageApproach(Motions.HoodPlace, timeout));
        if (!Dad.Walk.arrived) yield break;
        Dad.Now(DadPhase.Entering, "Открывает капот");
        Dad.GarageToolQuest?.OnHoodOpening();
        yield return Wait.For(Handling.GarageHoodMotion(opening: true));
        // GarageApproach leaves him off the walking map, so he goes back onto it before each
        // further walk. After the last one GoOut does this.
        yield return Wait.For(Motions.GarageReturnToNavigation());

        yield return Wait.For(Motions.GarageApproach(Motions.EnginePlace, timeout));
        // The hood is left open on this way out; RestorePose in the cleanup lets it fall shut.
        if (!Dad.Walk.arrived) yield break;
        yield return Wait.For(Repair());
        yield return Wait.For(Motions.GarageReturnToNavigation());

        yield return Wait.For(Motions.GarageApproach(Motions.HoodPlace, timeout));
        if (!Dad.Walk.arrived) yield break;
        Dad.Now(DadPhase.Leaving, "Закрывает капот");
        yield return Wait.For(Handling.GarageHoodMotion(opening: false));
    }

    private Steps Repair()
    {
        Dad.Body.Trigger(RubHands);
        yield return Wait.Seconds(HandsUpSeconds);
        Dad.Now(DadPhase.Resting, "Отдыхает: ремонт под капотом");
        Dad.Body.FadeTo("GarageEngineRepair", BendSeconds);
        yield return Wait.Seconds(WrenchDelay);
        Wrench.GarageWrench(true);
        // Told before the hold begins, because the hold looks at the quest's IsPending in every
        // frame.
        Dad.GarageToolQuest?.RepairReady();
        yield return Wait.For(GarageHold(Dad.engineRepairSeconds, repair: true));

        Dad.GarageToolQuest?.FinishEngineWork();
        Dad.Now(DadPhase.Leaving, "Заканчивает ремонт под капотом");
        Wrench.GarageWrench(false);
        // Picks the clip up at 0.75 s, where the bend over the engine broke it off.
        yield return Wait.For(Dad.Body.Play(RubHands, RubSeconds, fade: BendSeconds, from: HandsUpSeconds));
    }

    private Steps GarageMusic(float timeout)
    {
        yield return Wait.For(Motions.GarageApproach(Motions.HandlePlace, timeout));
        if (!Dad.Walk.arrived) yield break;
        Dad.Now(DadPhase.Entering, "Открывает водительскую дверь");
        yield return Wait.For(Handling.OpenDoor(GarageZhiguliRig.OpenDegrees, DoorSeconds));
        yield return Wait.Seconds(DoorPause);
        yield return Wait.For(seat.GetIn());

        // Begins once he is seated and is not stopped at the end of the visit; only SwitchedOff
        // calls Stop.
        Radio.StartGarageMusic();
        yield return Wait.For(seat.LeanBack());
        Dad.Now(DadPhase.Resting, "Отдыхает: музыка в машине");
        yield return Wait.For(GarageHold(Dad.carMusicSeconds, repair: false));

        yield return Wait.For(seat.GetOut());
        Dad.Now(DadPhase.Leaving, "Закрывает водительскую дверь");
        // GetOut ends at HandlePlace, clear of the swing, so the door can be shut only after it.
        yield return Wait.For(Handling.ShutDoor(DoorSeconds));
    }

    /// <summary>A repair does not end while he waits for a tool.</summary>
    private Steps GarageHold(float seconds, bool repair)
    {
        // Zero, negative or very short settings count as one second before the schedule turns them
        // into a duration.
        Dad.activityTimeLeft = Dad.Schedule.RoutineDuration(MathF.Max(1, seconds));
        Dad.Voice.ChatWithin(FirstWordSeconds);
        while (WaitsForTool() || RestsOn(unfinished: false))
        {
            CountDown();
            // With 0.5 s left and a tool pending, the time goes back up to 2 s; with 6 s left it
            // is untouched. So some work always remains after the answer.
            if (WaitsForTool()) Dad.activityTimeLeft = MathF.Max(Dad.activityTimeLeft, AnswerSeconds);
            yield return Wait.Frame;
        }
        Dad.activityTimeLeft = 0;

        bool WaitsForTool() => repair && Dad.GarageToolQuest is { IsPending: true };
    }

    private Steps GoOut(Vector3 gatePlace, Quaternion gateFacing, float timeout)
    {
        yield return Wait.For(Motions.GarageReturnToNavigation());
        Dad.Now(DadPhase.Leaving, "Выходит из гаража");
        yield return Wait.For(Motions.WalkRoundTheCar(gatePlace, timeout, finishBeforeSwitch: true));
        // Up to two more tries, straight to the gates and no longer round the corner of the car,
        // each with 12 s at most.
        for (var retry = 0; retry < WayOutRetries && !Dad.Walk.arrived; retry++)
        {
            yield return Wait.Seconds(RetryPause);
            yield return Wait.For(Dad.Walk.MoveDirect(gatePlace, MathF.Min(timeout, RetryTimeout), finishBeforeSwitch: true));
        }
        // Without arrival the gates stay open, since he shuts them from this very place.
        if (!Dad.Walk.arrived) yield break;

        yield return Wait.For(Dad.Body.Align(gatePlace, gateFacing, TurnSeconds));
        yield return Wait.For(Gates.Shut());
        Dad.Body.Trigger("Locomotion");
    }

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        try
        {
            if (seat.HoldsHim) yield return Wait.For(seat.GetOut(AngryStepSeconds));
            else yield return Wait.For(crawl.CrawlOut(MathF.Max(QuickestCrawl, Dad.garageCrawlSeconds / MathF.Max(1, Dad.angryExitSpeed))));
        }
        finally
        {
            CleanupGarage();
        }
    }

    /// <summary>Startled in or under the car, he gets out by himself first, and only then the car is put right.</summary>
    private void CleanupGarage()
    {
        Wrench.GarageWrench(false);
        Dad.GarageToolQuest?.EndGarageVisit();
        currentGarageTask = DadGarageTask.RandomOne;
        // While he breaks off, the car must stay as it is around him. LeaveInterruptedActivity
        // calls this again once HoldsHim is false, and then the rest runs.
        if (HoldsHim && Dad.IsActive && Dad.Phase == DadPhase.BreakingOff) return;

        // He is put outside before the door and seat back move. After a normal way out neither
        // holds him, so he is not moved, and RestorePose acts once for each saved pose.
        seat.SetHimOutside();
        crawl.SetHimOutside();
        Handling.RestorePose();
    }

    public override void SwitchedOff()
    {
        // With Dad inactive the early return does not apply: he is set outside at once and the
        // parts jump back without the slow fall.
        CleanupGarage();
        Radio.Stop();
    }

    public override void Pose()
    {
        Handling.Pose();
        Wrench.Pose();
        // Last, because the lift of the car's nose is measured from the points of his skin, after
        // the step that moves his arm.
        crawl.Pose();
    }
}
