/*
 * Takes the father to the sofa, sits him down, lets him watch football for a drawn time and gets
 * him up again. Run goes through these stages in order, each awaited before the next, and Watch
 * holds the resting part. There the football and the View run side by side: the View's own Tick
 * and Pose arrive through the overrides at the end, and its IsDistracted tells Watch when to stop
 * the clock.
 */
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
            // Leaving here still passes through the finally, so Busy is cleared even when he never
            // reached the sofa.
            if (!Dad.Walk.arrived) yield break;
            var seat = station.pose!;
            yield return Wait.For(Dad.Body.Align(seat.Position + seat.Forward * SeatClearance, seat.Rotation, 0.55f));

            Dad.Now(DadPhase.Entering, "Садится на диван");
            Dad.Body.Seated = true;
            yield return Wait.For(Dad.Body.HomeMotion("HouseTVSit", SitSeconds, share => SitBefore(seat, HomeSeatOffset(share, SeatClearance))));
            Dad.Body.SetColliderPose(DadBody.SeatedHeight);
            Dad.Body.Trigger("HouseTVRest");

            yield return Wait.For(Watch(station, options));

            Dad.Now(DadPhase.Leaving, "Встаёт");
            yield return Wait.For(GetUp(seat));
            yield return Wait.For(Dad.Body.Align(station.approach!.Position, station.approach.Rotation, 0.6f, faceTravel: true));
        }
        finally
        {
            Dad.Busy = DadBusy.Nothing;
        }
    }

    private Steps Watch(DadActivityStation station, DadActivityOptions options)
    {
        Dad.Now(DadPhase.Resting, "Отдыхает: Television");
        Dad.activityTimeLeft = Dad.Opening.WithInitialHomeRest(station, Dad.Schedule.RoutineDuration(options.DrawSeconds()));
        View.Begin();
        football.Begin(Dad.activityTimeLeft);
        Dad.televisionPicture.IfAlive?.Object.IsEnabled = true;
        try
        {
            // He stays past his time until the football is no longer busy, but a request ends the
            // loop at once; he then still stands up in the normal way.
            while ((Dad.activityTimeLeft > 0 || football.IsBusy) && Dad.Schedule.requested == null)
            {
                football.Tick(View.IsDistracted);
                // Distraction doesn't use up his rest: a view blocked for 10 s makes the visit 10
                // s longer.
                if (!View.IsDistracted) Dad.activityTimeLeft = MathF.Max(0, Dad.activityTimeLeft - Time.Delta);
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
        // Runs the same seat offset as sitting down, but from 1 to 0, so he rises along the path
        // he sat down by.
        yield return Wait.For(Dad.Body.HomeMotion("HouseTVStand", SitSeconds, share => SitBefore(seat, HomeSeatOffset(1 - share, SeatClearance))));
        Dad.Body.StandUp();
    }

    public override Steps LeaveInterruptedActivity(DadActivityStation station) => GetUp(station.pose!);

    public override void Tick() => View.Tick();
    public override void Pose() => View.Pose();
}
