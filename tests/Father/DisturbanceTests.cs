/*
 * Interrupts the father 200 times at random moments, in rounds of ten with a new game for each.
 * Disturb picks among a snowball, a knockdown, a request, a pause and switching him off, with the
 * boy now near, now far. After the tenth of a round the boy is sent away, the father's anger may
 * run out, and AssertAlive checks that he moves or rests in an orderly state. The dice have a
 * fixed seed, which the failure messages name together with the number of the disturbance.
 */
namespace Zumel.Tests;

public sealed class DisturbanceTests : FatherTests
{
    private const int Times = 200;
    private const float Recovery = 10;

    /// <summary>Whatever interrupts him at whatever moment: soon after the last time he lives on as if nothing had been.</summary>
    [Fact]
    public void Disturbed_at_any_moment_he_goes_on_living()
    {
        const int seed = 1;
        var dice = new Dice(seed);
        for (var i = 0; i < Times; i++)
        {
            // A new game at 0, 10, 20 and so on, with seeds 200, 210 up to 390. The first round
            // has no game to dispose of.
            if (i % 10 == 0)
            {
                if (i > 0) Game.Dispose();
                Begin(seed: seed * Times + i);
            }
            Game.Seconds(dice.Range(0.1f, 9f));
            Mood.SetMood(dice.Range(30, 90));                   // no ending, no defeat
            // With fewer than two lives left the boy is kept away, so that being caught cannot end
            // the run in the middle of a round.
            PutBoy(dice.Chance(0.5f) || Run.RemainingLives < 2 ? FarAway : Dad.Body.Position + new Vector3(dice.Range(-3f, 3f), 0.1f, dice.Range(-3f, 3f)));
            var what = dice.Range(0, 5);
            Disturb(what, dice);
            // Goes on to the checks after 9, 19, 29 and so on; within a round the disturbances
            // pile up unchecked.
            if (i % 10 != 9) continue;

            PutBoy(FarAway);
            // Anger may last, but not beyond 60 s once the boy is out of reach.
            for (var t = 0; t < 60 && Dad.aggressionBusy; t++) Game.Seconds(1);
            Assert.False(Dad.aggressionBusy, $"still angry after disturbance {i} ({what}) with seed {seed}: {Dad.State}");
            Game.Seconds(Recovery);
            AssertAlive($"after disturbance {i} ({what}) with seed {seed}: {Dad.State}, {Dad.lastNavigationError}");
        }
    }

    /// <summary>
    /// Chosen by the side he is on: west of x = 5 the boy goes to x = 38, at least 33 m off,
    /// otherwise to x = -20, at least 25 m off.
    /// </summary>
    private Vector3 FarAway => Dad.Body.Position.X < 5 ? new(38, 0.1f, 10) : new(-20, 0.1f, -60);

    private void Disturb(int what, Dice dice)
    {
        switch (what)
        {
            case 0: Dad.ReceiveSnowball(Boy.Object); break;
            case 1: Dad.ReceiveThrownImpact(1, 1, knockDown: true, 0.65f, 3, Vector3.Forward, Boy.Object); break;
            case 2: Dad.RequestActivity(dice.Pick([DadActivityKind.Television, DadActivityKind.LaptopTanks, DadActivityKind.Toilet, DadActivityKind.Bath])); break;
            case 3:
                Time.Scale = 0;
                Game.Frames(5);
                Time.Scale = 1;
                break;
            case 4:
                Dad.IsEnabled = false;
                Game.Frames(3);
                // Switched off in the middle of something, he must have let go of it: no voice, no
                // open laptop, no seat.
                Assert.False(Dad.Voice.IsSpeaking || Dad.laptop!.IsOpen || Dad.Body.Seated);
                Dad.IsEnabled = true;
                break;
        }
    }

    private void AssertAlive(string when)
    {
        var from = Dad.Body.Position;
        var isMoving = false;
        // Gives him up to 300 frames to get 0.3 m from where he stood and stops early once he has,
        // or once he rests, as resting needs no step.
        for (var i = 0; i < 300 && !isMoving && Dad.Phase != DadPhase.Resting; i++)
        {
            Game.Frames(1);
            isMoving = Vector3.Distance(from, Dad.Body.Position) > 0.3f;
        }
        // Standing still is a fault only in phases that should lead to a step; in others, such as
        // dressing, he may stay where he is.
        Assert.True(isMoving || Dad.Phase is not (DadPhase.Choosing or DadPhase.Walking or DadPhase.BreakingOff), when);
        Assert.True(!Dad.Body.Seated || Dad.Phase is DadPhase.Resting or DadPhase.Entering or DadPhase.Leaving, when);
        // An open laptop without the matching business would be one left over from an interrupted
        // activity.
        Assert.True(!Dad.laptop!.IsOpen || Dad.Busy == DadBusy.Laptop, when);
        // A speed left at zero by an interruption would freeze his figure, and he would slide
        // about.
        Assert.True(Dad.animator!.Speed is > 0.9f and < 1.7f, when);
        Assert.True(Dad.lastNavigationError == "", when);
    }
}
