/*
 * Takes the father through one visit to his laptop. Run walks him to the station, waits for the
 * computer if need be, seats him, lets him play and brings him back out. Chair and father are
 * moved together by one number, 1 for pulled out and 0 for at the desk, and each step starts where
 * the one before left them, so their order matters. Tick runs beside this and lets him snap at a
 * boy who comes close during the game. LeaveInterruptedActivity is the short way out when a visit
 * is broken off.
 */
using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>The tank game: chair, lid, war, and back.</summary>
internal sealed class LaptopVisit(DadLeisureAI dad) : DadVisit(dad)
{
    /// <summary>
    /// A tempo divides the time of its motion: the lid takes 3.2 / 1.3, about 2.5 s.
    /// </summary>
    private const float LidSeconds = 3.2f, LidTempo = 1.3f, ChairTempo = 1.3f;
    /// <summary>
    /// The 2.4 is the length of the motion in GetUp; change both together.
    /// </summary>
    private const float WayOut = 2.4f + 1.1f;           // seconds he needs to get up again
    private const float ShortestGame = 12, HurriedGame = 6, TalkGrace = 6;

    private const float NearBoy = 3, NoticesEvery = 15;

    private double nextNotice;

    public override DadActivityKind Kind => DadActivityKind.LaptopTanks;

    /// <summary>Somebody has been at his laptop.</summary>
    public override bool IsUrgent => ComputerPrank.Active is { PendingReaction: true };

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        Dad.Busy = DadBusy.Laptop;
        try
        {
            yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds));
            // Leaving here still passes through the finally below, which frees Busy.
            if (!Dad.Walk.arrived) yield break;
            // He waits for the boy to leave the computer only as long as threats to the player are
            // not allowed.
            while (ComputerPrank.Active is { SessionActive: true } && !DifficultyManager.PlayerThreatsAllowed)
            {
                Dad.Now(DadPhase.Choosing, "Ждёт свободный компьютер");
                yield return Wait.Frame;
            }

            // Taken after the wait, so that waiting for the computer doesn't shorten his game.
            var began = Time.Now;
            if (Dad.Opening.quickOpening && Dad.Opening.initialHomeVisit == station) SitAtOnce(station);
            else
            {
                yield return Wait.For(SitDown(station));
                yield return Wait.For(MoveLid(opening: true));
            }
            yield return Wait.For(Play(station, options, (float)(Time.Now - began)));
            yield return Wait.For(MoveLid(opening: false));

            Dad.Now(DadPhase.Leaving, "Отодвигается от стола");
            yield return Wait.For(SlideChair(station, inwards: false));
            Dad.Now(DadPhase.Leaving, "Заканчивает занятие");
            yield return Wait.For(GetUp(station));
            Dad.Now(DadPhase.Leaving, "Выходит из-за стола");
            yield return Wait.For(Dad.Body.Align(station.approach!.Position, station.approach.Rotation, 1, faceTravel: true));
        }
        finally
        {
            // Reached on every way out of the routine, a broken-off one included once it is
            // disposed, so the lid is not left open nor Busy left set.
            Dad.laptop.IfAlive?.SetOpen(false);
            Dad.Busy = DadBusy.Nothing;
        }
    }

    private Steps SitDown(DadActivityStation station)
    {
        var seat = station.pose!;
        Dad.Now(DadPhase.Entering, "Занимает место");
        station.PrepareSeat();
        yield return Wait.For(Dad.Body.Align(Before(station), seat.Rotation, 1));
        Dad.Body.Seated = true;
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);
        // Standing runs from 1 to 0. At 1 the place equals Before(station), where Align has just
        // put him, so the motion starts without a jump.
        yield return Wait.For(Dad.Body.HomeMotion("LaptopSitDown", station.enterSeconds, share => Place(station, 1 - Maths.Smooth(share))));
        Dad.Body.Trigger("LaptopRest");
        yield return Wait.Seconds(0.3f);
        Dad.Now(DadPhase.Entering, "Подвигается к столу");
        yield return Wait.For(SlideChair(station, inwards: true));
    }

    /// <summary>A run on Hard begins with him in the middle of a game.</summary>
    private void SitAtOnce(DadActivityStation station)
    {
        Dad.Body.TakeOver();
        Dad.Body.Seated = true;
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);
        // Straight to the desk, without the slide; the game that follows gets the time saved.
        Slide(station, 0);
        Dad.laptop.IfAlive?.SetOpen(true);
    }

    private Steps Play(DadActivityStation station, DadActivityOptions options, float setUpSeconds)
    {
        Dad.Now(DadPhase.Resting, "Отдыхает: LaptopTanks");
        Dad.Body.Trigger("PlayTanks");
        var visit = Dad.Schedule.RoutineDuration(options.DrawSeconds());
        // What is left of the visit after sitting down and the whole way out. A visit of 60 s with
        // 10 s of setting up and a slide of 1.3 s leaves 60 - 10 - 1 - 2.46 - 3.5, about 43 s.
        var game = visit - setUpSeconds - station.laptopSlideSeconds / ChairTempo - LidSeconds / LidTempo - WayOut;
        // A short visit is stretched to the least game, so it may last longer than was drawn.
        Dad.activityTimeLeft = Dad.Opening.WithInitialHomeRest(station, MathF.Max(Dad.Schedule.HurriesRoutine ? HurriedGame : ShortestGame, game));
        Dad.Tanks.BeginTankAudio();
        try
        {
            var grace = TalkGrace;
            // A talk over the tanks may hold him past the end, but for TalkGrace at most, which is
            // used up only once the time is at 0. A requested activity ends the game at once.
            while ((Dad.activityTimeLeft > 0 || Dad.Tanks.TankExchangeBusy && grace > 0) && Dad.Schedule.requested == null)
            {
                Dad.Tanks.TickTankAudio();
                if (Dad.activityTimeLeft == 0) grace -= Time.Delta;
                Dad.activityTimeLeft = MathF.Max(0, Dad.activityTimeLeft - Time.Delta);
                yield return Wait.Frame;
            }
        }
        finally
        {
            Dad.Tanks.EndTankAudio();
        }
    }

    /// <summary>He feels eyes on his tanks.</summary>
    public override void Tick()
    {
        if (Dad.Busy != DadBusy.Laptop || Dad.Phase != DadPhase.Resting || Dad.Tanks.TankExchangeBusy || Time.Now < nextNotice || !Dad.Anger.MayThreaten) return;
        if (Controller.instance is not { } boy || Vector3.Distance(boy.Object.Position, Dad.Body.Position) > NearBoy || !Dad.Senses.ClearPlayer()) return;
        // The pause starts only if the line was really spoken; otherwise he tries again at the
        // next tick.
        if (Dad.Voice.Speak(Dad.laptopPlayerReaction)) nextNotice = Time.Now + NoticesEvery;
    }

    private Steps MoveLid(bool opening)
    {
        // Without a laptop the gesture is skipped and the visit goes on.
        if (!Dad.laptop.Alive) yield break;
        var laptop = Dad.laptop;
        Dad.Now(opening ? DadPhase.Entering : DadPhase.Leaving, opening ? "Открывает ноутбук" : "Закрывает ноутбук");
        laptop.BeginGesture();
        yield return Wait.For(Dad.Body.HomeMotion(opening ? "OpenLaptop" : "CloseLaptop", LidSeconds, share => laptop.FollowHand(opening, share), LidTempo));
        // Settles the lid in its final state after the hand has led it.
        laptop.EndGesture(opening);
        Dad.Body.Trigger("LaptopRest");
    }

    private Steps SlideChair(DadActivityStation station, bool inwards, float tempo = ChairTempo)
    {
        var seconds = station.laptopSlideSeconds / tempo;
        for (var passed = 0f; passed < seconds; passed += Time.Delta)
        {
            var share = Maths.Smooth(passed / seconds);
            Slide(station, inwards ? 1 - share : share);
            yield return Wait.Frame;
        }
        // The loop stops short of the full share, so the end position is set outright. This also
        // covers a slide of no length.
        Slide(station, inwards ? 0 : 1);
    }

    /// <summary>Chair and father as one.</summary>
    private void Slide(DadActivityStation station, float back)
    {
        station.SetLaptopSeatOffset(back);
        // He is moved back along the seat by the same distance as the chair: with a travel of 0.4
        // and back at 0.5, by 0.2.
        Dad.Object.Place(station.pose!.Position - station.pose.Forward * (station.laptopSeatTravel * back), station.pose.Rotation);
    }

    private Steps GetUp(DadActivityStation station)
    {
        // Begins at standing 0, which is where the chair leaves him when fully out. SlideChair
        // outwards therefore has to come first.
        yield return Wait.For(Dad.Body.HomeMotion("LaptopStandUp", 2.4f, share => Place(station, Maths.Smooth(share))));
        Dad.Body.StandUp();
    }

    /// <summary>Before the pulled-out chair; 1 standing, 0 on the seat.</summary>
    private void Place(DadActivityStation station, float standing) =>
        SitBefore(station.pose!, station.laptopStandForwardTravel * standing - station.laptopSeatTravel);

    /// <summary>
    /// The same point as Place gives for standing 1; keep the two formulas alike.
    /// </summary>
    private static Vector3 Before(DadActivityStation station) =>
        station.pose!.Position + station.pose.Forward * (station.laptopStandForwardTravel - station.laptopSeatTravel);

    /// <summary>
    /// The same way out in a hurry, with the chair at tempo 2 and a shorter alignment. The lid gets
    /// no gesture here.
    /// </summary>
    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        Dad.Body.Trigger("LaptopRest");
        yield return Wait.For(SlideChair(station, inwards: false, tempo: 2));
        yield return Wait.For(GetUp(station));
        yield return Wait.For(Dad.Body.Align(station.approach!.Position, station.approach.Rotation, 0.4f, faceTravel: true));
    }
}
