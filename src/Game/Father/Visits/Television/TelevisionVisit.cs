namespace Zumel.Leisure;

/// <summary>Football on the sofa.</summary>
internal sealed class TelevisionVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float SeatClearance = 0.9f;           // he stands this far before his seat
    private const float PressesCushionAt = 0.84f;   // share of sitting down
    private const float StepInSeconds = 0.55f;
    private const float StepOutSeconds = 0.6f;

    private readonly FootballBroadcast football = new(dad);

    public TelevisionView View { get; } = new(dad);
    public override DadActivityKind Kind => DadActivityKind.Television;
    public override DadBusy Busy => DadBusy.Home;
    public override bool HoldsTongue => football.liveFootball;
    public override bool IsAnnoyed => View.televisionBlocked;
    public override DadLook? Feeling => football.Cheers ? DadLook.Glad : null;

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds));
        if (!Dad.Walk.arrived) yield break;
        var seat = station.pose!;
        yield return Wait.For(Dad.Body.Align(seat, StepInSeconds, SeatClearance));

        Dad.Now(DadPhase.Entering, "Садится на диван");
        try
        {
            yield return Wait.For(SitDown("HouseTVSit", seat, SeatClearance, step: share =>
            {
                if (share >= PressesCushionAt) station.Get<WhoopeeCushionSeat>()?.TryPress(Dad);
            }));
            Dad.Body.SetColliderPose(DadBody.SeatedHeight);
            Dad.Body.Trigger("HouseTVRest");
            yield return Wait.For(Watch(station, options));
        }
        finally
        {
            View.End();
        }

        Dad.Now(DadPhase.Leaving, "Встаёт");
        yield return Wait.For(GetUp(seat));
        yield return Wait.For(Dad.Body.Align(station.approach!, StepOutSeconds, faceTravel: true));
    }

    /// <summary>Watches the match. The visit's timer stops while the boy blocks the picture or he reacts to the cushion.</summary>
    private Steps Watch(DadActivityStation station, DadActivityOptions options)
    {
        Dad.Now(DadPhase.Resting, TelevisionView.Watching);
        BeginTelevisionWatching();
        try
        {
            Dad.activityTimeLeft = Dad.Opening.WithInitialHomeRest(station, Dad.Schedule.RoutineDuration(options.DrawSeconds()));
            football.ScheduleMatch(Dad.activityTimeLeft);
            var isBrief = Dad.Opening.IsBriefRest;
            Dad.BeginCareActivity();
            while (RestsOn(!isBrief && football.HoldsHim))
            {
                if (!isBrief) football.TickFootball();
                if (!View.TelevisionWarningOwnsAttention) CountDown();
                yield return Wait.Frame;
            }
        }
        finally
        {
            Dad.EndCareActivity();
            EndTelevisionWatching();
        }
    }

    private void BeginTelevisionWatching()
    {
        Dad.televisionPicture.IfAlive?.Object.IsEnabled = true;
        Dad.Foley.Play("screen_on");
        football.StartFootballAudio();
        View.Begin();
    }

    private void EndTelevisionWatching()
    {
        Dad.televisionPicture.IfAlive?.Object.IsEnabled = false;
        Dad.Foley.Play("screen_off");
        Dad.activityTimeLeft = 0;
        football.StopFootballAudio();
    }

    private Steps GetUp(SceneObject seat) => GetUp("HouseTVStand", "HouseTVSit", seat, SeatClearance);

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        TellOfAngryExit();
        return GetUp(station.pose!);
    }

    public override void Tick() => View.UpdateTelevisionWatching();
    public override void Pose() => View.Pose();
}
