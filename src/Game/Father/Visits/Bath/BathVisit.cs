namespace Zumel.Leisure;

/// <summary>The bath: if it is warm he may dance, then he sits on the bench, beats himself with the whisk, and rests.</summary>
internal sealed class BathVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float ChaseMood = 20;                 // and below: a cold bath is the boy's fault
    private const float ComplaintSeconds = 2;
    private const float Fade = 0.25f;                   // s
    private const float StepSpeed = 1;                  // m/s
    private const float ShortestStepSeconds = 0.6f;
    private const float TurnSeconds = 0.35f;
    private const float LeaveSeconds = 0.7f;
    private const float AngryLeaveSeconds = 0.45f;
    private const float DanceReach = 0.45f;             // m from its spot to the walking map

    // Of the clips.
    private const float DanceSeconds = 6;
    private const float SitSeconds = 2;
    private const float ReachSeconds = 1.4f;
    private const float StrokeSeconds = 1.8f;
    private const float TakenAt = 0.62f;
    private const float LaidAt = 0.65f;

    private const float ShortestStay = 12;              // s, also below
    private const float LeastRest = 6;
    private const float LongestRest = 9;
    private const float LastRest = 4;
    private const float RoundSeconds = 2 * ReachSeconds + 3 * StrokeSeconds;

    private static readonly string[] strokes = ["BathChest", "BathBelly", "BathChest"];

    private readonly BathWhisk whisk = new(dad);
    private BathPlacement bathPlacement = null!;
    private Speaker? bathDanceSource;
    private BathClimate? climate;
    private bool bathVisitAssessed;
    private bool bathDancing;
    private bool isCold;

    public override DadActivityKind Kind => DadActivityKind.Bath;
    public override DadBusy Busy => DadBusy.Bath;
    public override bool HoldsTongue => bathDancing || isCold || Dad.Is(DadBusy.BathBurn);

    public override DadLook? Feeling =>
        isCold ? DadLook.Cross : Dad.Is(Busy) && Dad.Phase == DadPhase.Resting && Climate is { IsComfortable: true } ? DadLook.Glad : null;

    public BathClimate? Climate => climate ??= Scenes.Find<BathClimate>();

    /// <summary>An overheated bath looks as inviting from outside as a warm one.</summary>
    public override bool IsReady(DadActivityStation station) =>
        station.IsAvailable && Climate is null or { IsComfortable: true } or { IsOverheated: true };

    public override void SetUp()
    {
        bathPlacement = BathPlacement.ReadBathPlacement();
        ParkBathWhisk();
    }

    private void ParkBathWhisk()
    {
        if (Station?.pose is { } seat) whisk.ParkBathWhisk(seat, bathPlacement);
    }

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        bathVisitAssessed = false;
        try
        {
            yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds));
            if (!Dad.Walk.arrived) yield break;
            yield return InspectBathOnArrival(Climate) ? Wait.For(RunBathVisit(station, options)) : Wait.Seconds(ComplaintSeconds);
        }
        finally
        {
            CleanupBath();
        }
    }

    public bool InspectBathOnArrival(BathClimate? bath)
    {
        if (bath is null or { IsOverheated: true }) return true;
        var isFirstLook = !bathVisitAssessed;
        bathVisitAssessed = true;
        if (bath.IsComfortable || !isFirstLook) return bath.IsComfortable;

        Dad.Now(DadPhase.Preparing, "Недоволен: баня не натоплена");
        isCold = Dad.Is(Busy);
        if (Dad.Mood.State is { Mood: <= ChaseMood }) Dad.BathConsequences.QueueChase(burnt: false);
        else Dad.Voice.React(Dad.eventsVoice.cold);
        return false;
    }

    private Steps RunBathVisit(DadActivityStation station, DadActivityOptions options)
    {
        var seat = station.pose!;
        if (Dice.Game.Chance(Dad.bathDanceChance)) yield return Wait.For(Dance(seat));

        Dad.Now(DadPhase.Entering, "Подходит к банной лавке");
        yield return Wait.For(StepTo(seat.Position + seat.Forward * bathPlacement.clearance, seat.Rotation));
        Dad.Now(DadPhase.Entering, "Садится на банную лавку");
        yield return Wait.For(SitDown("BathSit", seat, bathPlacement.clearance, SitSeconds));
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);

        var least = MathF.Max(ShortestStay, options.minimumSeconds);
        Dad.activityTimeLeft = Dad.Schedule.RoutineDuration(Dice.Game.Range(least, MathF.Max(least, options.maximumSeconds)));
        do
        {
            yield return Wait.For(Steam());
            yield return Wait.For(Rest());
        }
        while (Dad.activityTimeLeft > 0 && Dad.Schedule.requested == null);
        if (Dad.Schedule.requested == null && Climate is { IsComfortable: true }) Dad.ReportMood(MoodEventKind.BathEnjoyed);

        Dad.Now(DadPhase.Leaving, "Встаёт с банной лавки");
        yield return Wait.For(GetUp(seat));
        Dad.Now(DadPhase.Leaving, "Выходит из бани");
        yield return Wait.For(Dad.Body.Align(station.approach!, LeaveSeconds, faceTravel: true));
        Dad.Body.ResumeAgent();
    }

    private Steps Dance(SceneObject seat)
    {
        var wanted = seat.Position + seat.Forward * Dad.bathDanceForwardDistance;
        if (!Walking.Nearest(wanted, DanceReach, out var spot, Dad.Body.agent.Areas)) yield break;
        Dad.Now(DadPhase.Walking, "Идёт потанцевать перед лавкой");
        yield return Wait.For(StepTo(spot with { Y = seat.Position.Y }, Rotation.Look(seat.Forward.Flat)));

        Dad.Now(DadPhase.Preparing, "Танцует в бане");
        bathDancing = true;
        PlayBathDanceSound();
        var songSeconds = Dad.Voice.EventLine(Dad.bathDanceSpeech) ? Dad.Voice.SecondsFor(Dad.Voice.lastSpoken!) : 0;
        var tempo = DanceSeconds / MathF.Max(DanceSeconds, songSeconds) / Dad.Schedule.RoutineAnimationSpeed;    // in time with the tune
        yield return Wait.For(Dad.Body.Play("BathDance", DanceSeconds / tempo, tempo: tempo, fade: Fade));
        EndDance();
        Dad.Body.Trigger("Locomotion");
    }

    private void PlayBathDanceSound()
    {
        Dad.Voice.Stop();
        if (Dad.bathDanceSounds.Length == 0) return;
        bathDanceSource ??= new SceneObject("Звук танца Вуни в бане", Dad.Object).Add(new Speaker { Near = 3, Far = 25 });
        bathDanceSource.Clip = Dice.Game.Pick(Dad.bathDanceSounds);
        bathDanceSource.Volume = Dad.bathDanceVolume;
        bathDanceSource.Play();
    }

    private void EndDance()
    {
        bathDanceSource.IfAlive?.Stop();
        bathDancing = false;
    }

    private Steps StepTo(Vector3 place, Quaternion facing)
    {
        var seconds = MathF.Max(ShortestStepSeconds, Vector3.Distance(place, Dad.Body.Position) / StepSpeed);
        yield return Wait.For(Dad.Body.Align(place, facing, seconds, faceTravel: true));
        yield return Wait.For(Dad.Body.TurnTo(facing, TurnSeconds));
    }

    /// <summary>One round with the whisk. Asked for something else, he skips the strokes that are left.</summary>
    private Steps Steam()
    {
        Dad.Now(DadPhase.Preparing, "Берёт веник за рукоять");
        yield return Wait.For(BathMotion("BathTakeWhisk", ReachSeconds, share => { if (share >= TakenAt) whisk.Take(); }));
        Dad.Voice.ChatWithin(ReachSeconds);
        foreach (var stroke in strokes)
        {
            Dad.Now(DadPhase.Resting, stroke == "BathBelly" ? "Отдыхает: мягко парит живот" : "Отдыхает: мягко парит грудь");
            yield return Wait.For(BathMotion(stroke, StrokeSeconds));
            if (Dad.Schedule.requested != null) break;
        }
        Dad.Now(DadPhase.Resting, "Кладёт веник на лавку");
        yield return Wait.For(BathMotion("BathPutWhisk", ReachSeconds, share => { if (share >= LaidAt) whisk.LetGo(); }));
    }

    /// <summary>A clip on the bench; its length comes off his stay.</summary>
    private Steps BathMotion(string clip, float seconds, Action<float>? action = null)
    {
        yield return Wait.For(Dad.Body.Play(clip, seconds, action, fade: Fade));
        Dad.activityTimeLeft = MathF.Max(0, Dad.activityTimeLeft - seconds);
    }

    /// <summary>With no time for another round, it lasts to the end of his stay.</summary>
    private Steps Rest()
    {
        Dad.Body.FadeTo("BathRest", Fade);
        Dad.Now(DadPhase.Resting, "Отдыхает: спокойно сидит в бане");
        var rest = Dice.Game.Range(LeastRest, LongestRest);
        if (Dad.activityTimeLeft - rest < RoundSeconds + LastRest) rest = MathF.Max(LastRest, Dad.activityTimeLeft);
        Dad.Voice.ChatWithin(LastRest);
        Dad.BeginCareActivity();                        // only now: for the towel he needs both hands
        while (rest > 0 || Dad.HoldForCareTask)
        {
            if (!Dad.HoldForCareTask) rest -= Time.Delta;
            CountDown();
            yield return Wait.Frame;
        }
        Dad.EndCareActivity();
    }

    private Steps GetUp(SceneObject seat) => GetUp("BathStand", "BathSit", seat, bathPlacement.clearance, SitSeconds);

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        if (!Dad.Is(DadBusy.BathBurn)) TellOfAngryExit();
        yield return Wait.For(GetUp(station.pose!));
        if (Dad.Is(DadBusy.BathBurn)) yield break;
        yield return Wait.For(Dad.Body.Align(station.approach!, AngryLeaveSeconds, faceTravel: true));
    }

    private void CleanupBath()
    {
        Dad.EndCareActivity();
        EndDance();
        whisk.LetGo();
        isCold = false;
        Dad.activityTimeLeft = 0;
    }

    public override void SwitchedOff()
    {
        ParkBathWhisk();
        Dad.BathConsequences.ResetBathConsequences();
        Dad.BathDoors.CleanupBathDoorPassage();
    }

    public override void Pose() => whisk.UpdateBathWhisk();
}
