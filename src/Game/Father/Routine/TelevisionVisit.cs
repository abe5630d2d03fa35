namespace Zumel.Leisure;

/// <summary>Football on the sofa.</summary>
internal sealed class TelevisionVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const float SeatClearance = 0.9f;           // he stands this far before his seat
    private const float SitSeconds = 1.8f;

    private readonly FootballBroadcast football = new(dad);

    public TelevisionView View { get; } = new(dad);
    public override DadActivityKind Kind => DadActivityKind.Television;
    public override bool HoldsTongue => football.IsLive;
    public override bool IsAnnoyed => View.IsBlocked;

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        Dad.Busy = DadBusy.Home;
        try
        {
            yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds));
            if (!Dad.Walk.Arrived) yield break;
            var seat = station.pose!;
            yield return Wait.For(Dad.Body.Glide(seat.Position + seat.Forward * SeatClearance, seat.Rotation, 0.55f));

            Dad.Now(DadPhase.Entering, "Садится на диван");
            Dad.Body.IsSeated = true;
            yield return Wait.For(Dad.Body.Play("HouseTVSit", SitSeconds, share => SitBefore(seat, SeatOffset(share, SeatClearance))));
            Dad.Body.Crouch();
            Dad.Body.Show("HouseTVRest");

            yield return Wait.For(Watch(station, options));

            Dad.Now(DadPhase.Leaving, "Встаёт");
            yield return Wait.For(GetUp(seat));
            yield return Wait.For(Dad.Body.Glide(station.approach!.Position, station.approach.Rotation, 0.6f, looksAhead: true));
        }
        finally
        {
            Dad.Busy = DadBusy.Nothing;
        }
    }

    private Steps Watch(DadActivityStation station, DadActivityOptions options)
    {
        Dad.Now(DadPhase.Resting, "Отдыхает: Television");
        Dad.SecondsLeft = Dad.Opening.RestSeconds(station, Dad.Schedule.RestSeconds(options));
        View.Begin();
        football.Begin(Dad.SecondsLeft);
        Dad.televisionPicture.IfAlive?.Object.IsEnabled = true;
        try
        {
            while ((Dad.SecondsLeft > 0 || football.IsBusy) && Dad.Schedule.Requested == null)
            {
                football.Tick(View.IsDistracted);
                if (!View.IsDistracted) Dad.SecondsLeft = MathF.Max(0, Dad.SecondsLeft - Time.Delta);
                yield return Wait.Frame;
            }
        }
        finally
        {
            Dad.televisionPicture.IfAlive?.Object.IsEnabled = false;
            football.End();
            View.End();
        }
    }

    private Steps GetUp(SceneObject seat)
    {
        yield return Wait.For(Dad.Body.Play("HouseTVStand", SitSeconds, share => SitBefore(seat, SeatOffset(1 - share, SeatClearance))));
        Dad.Body.StandUp();
    }

    public override Steps BreakOff(DadActivityStation station) => GetUp(station.pose!);

    public override void Tick() => View.Tick();
    public override void Pose() => View.Pose();
}
