/*
 * Checks what a pause, a lost focus or an overlay stops, and that it comes back afterwards. The
 * pause tests start from Begin, which gives a yard in Russian with the sound opened; the film and
 * overlay tests build a bare game. They read the clock, the place or the canvases, change the
 * input, let frames run and compare. Locks and holds are taken with the test itself as their
 * holder.
 */
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests.Interface;

public class PauseTests
{
    private static Yard Begin()
    {
        var yard = new Yard(Yard.Meadow);
        SoundDevice.Open(isDriven: true);
        // The tests find buttons and labels by their Russian words, so the language has to be set
        // before they click.
        LangController.instance!.ChangeLangRUS();
        return yard;
    }

    /// <summary>
    /// Anything beyond 0.0001 on either side of zero counts as sound, so a tiny residue still
    /// passes for silence.
    /// </summary>
    private static bool IsHeard(TestGame game) => game.Heard.ToArray().Any(sample => MathF.Abs(sample) > 1e-4f);

    [Fact]
    public void A_pause_stops_everything_and_gives_it_back()
    {
        using var yard = Begin();
        var (game, run) = (yard.Game, GameRunState.Active!);
        Assert.True(yard.Pockets.TryPickup(yard.Lay("potato", yard.Place), select: true));
        game.Seconds(0.5f);
        // Compared again after the pause, to prove that no canvas was left over or stayed hidden.
        var before = Scenes.FindAll<Canvas>().ToHashSet();

        game.Press(Key.Escape);
        // Taken right after the key; walking, the settings and two changes of window must leave
        // all three as they are.
        var stopped = (Time.Now, run.ElapsedSeconds, yard.Place);
        yard.Walk(0.3f);
        Assert.Equal((false, false), (IsHeard(game), Input.IsMouseLocked));
        Assert.Equal("Pause Canvas", Assert.Single(Scenes.FindAll<Canvas>(), canvas => !canvas.Root.IsInWorld).Name);

        game.Click("Настройки");
        var slider = PauseMenu.Instance!.SensitivitySlider;
        // 0.1 and 7 lie outside the range and end at its limits, 0,25 and 5,00; 1.375 and 1.125
        // are rounded to 1,40 and 1,10. The last one counts further on: 1.1 must be the boy's
        // Sensa once the pause is over.
        foreach (var (value, text) in new[] { (0.1f, "0,25"), (7, "5,00"), (1.375f, "1,40"), (1.125f, "1,10") })
        {
            slider.Value = value;
            Assert.True(Reads(text), text);
        }
        // The slider must return to just this place after a visit to a smaller window, so no
        // rounding or scale may be left behind.
        var size = slider.Rect.Screen;
        game.Resize(1024, 768);
        game.Frames(2);
        Assert.Empty(Pages.Faults(LangController.Language.Rus));
        game.Resize(1280, 720);
        game.Frames(2);
        Assert.Equal(size, slider.Rect.Screen);

        // The first Escape only leads from the settings back to the pause; it takes a second one
        // to end it.
        game.Press(Key.Escape);
        Assert.True(Reads("Пауза") && !PauseMenu.Instance.SettingsVisible);
        Assert.Equal(stopped, (Time.Now, run.ElapsedSeconds, yard.Place));
        game.Frames();
        game.Press(Key.Escape);
        Assert.True(!PauseMenu.IsPaused && PauseMenu.BlocksGameplayInput);      // for the rest of this frame
        game.Seconds(0.2f);
        Assert.Equal((1, true, true, 1.1f), (Time.Scale, IsHeard(game), Input.IsMouseLocked, yard.Boy.Sensa));
        Assert.Equal(before, Scenes.FindAll<Canvas>().ToHashSet());

        game.Press(Key.Escape);
        game.Click("Продолжить");
        game.Seconds(1);
        // The click on the button must not reach the hand as well: a second later the potato is
        // still held.
        Assert.Equal("potato", yard.Pockets.SelectedItem?.ItemId);
        game.Press(Key.MouseLeft);                                              // this one is meant for the hand
        game.Until(() => yard.Pockets.SelectedItem == null, within: 1);
    }

    [Fact]
    public void A_pause_in_the_frame_of_a_capture_does_not_cost_him_his_view()
    {
        using var yard = Begin();
        yard.Game.Press(Key.Escape);
        // The capture begins while the pause is still open. The lock then closes the pause, and
        // once lock and ticket are given back the mouse must be locked again, though the pause had
        // freed it.
        Assert.True(GameRunState.Active!.TryBeginCapture(out var ticket));
        yard.Boy.SetCinematicLock(true, this);
        yard.Game.Frames();
        yard.Boy.SetCinematicLock(false, this);
        GameRunState.Active.FinishCapture(ticket);
        yard.Game.Frames();
        Assert.Equal((false, true), (PauseMenu.IsPaused, Input.IsMouseLocked));
    }

    [Fact]
    public void A_pause_that_a_film_breaks_off_lets_time_go_on_unless_another_holds_it()
    {
        using var yard = Begin();
        // The held case comes last, since that hold stays on until the test ends. Without it the
        // time scale returns to 1, with it the scale stays 0.
        foreach (var isHeld in new[] { false, true })
        {
            yard.Game.Press(Key.Escape);
            Assert.True(PauseMenu.IsPaused);
            if (isHeld) Standstill.Hold(this);
            yard.Boy.SetCinematicLock(true, this);
            yard.Game.Frames();
            // During a film Escape must not open a new pause.
            yard.Game.Press(Key.Escape);
            Assert.Equal((false, isHeld ? 0 : 1), (PauseMenu.IsPaused, Time.Scale));
            yard.Boy.SetCinematicLock(false, this);
            yard.Game.Frames();
        }
    }

    [Fact]
    public void Nothing_goes_on_while_the_player_is_in_another_window()
    {
        using var yard = Begin();
        foreach (var isTaken in new[] { false, true })          // by a screen of its own, where there is no pause
        {
            yard.Boy.SetCinematicLock(isTaken, this);
            yard.Game.Focus(false);
            // One frame for the game to notice the loss of focus; only then is the clock read.
            yard.Game.Frames();
            var left = Time.Now;
            yard.Game.Seconds(1);
            Assert.Equal((left, !isTaken), (Time.Now, PauseMenu.IsPaused));
            yard.Game.Focus(true);
            yard.Game.Frames();
            Assert.Equal(!isTaken, PauseMenu.IsPaused);         // the pause waits for him to close it
            // In the first round this closes the pause; in the second there is none to close.
            // Either way time must be running again.
            yard.Game.Press(Key.Escape);
            Assert.Equal(1, Time.Scale);
        }
    }

    [Fact]
    public void Films_wait_for_a_player_who_looks_at_a_message()
    {
        using var game = new TestGame(new() { Draws = false });
        var intro = Intros.Begin(game);
        AssertWaits(() => intro.Elapsed);
        game.Press(Key.Escape);
        game.Frames(3);

        var ending = Films.Reach(game, MoodEndingKind.Expelled);
        AssertWaits(() => ending.Elapsed);
        game.Until(() => GameRunState.Active!.Need<RunPresentation>().ResultsVisible, within: 30);
        Assert.False(Sound.IsPaused);

        // Takes a function, not a number, because the elapsed time is read three times. Two
        // seconds without focus must add nothing, and the second after the return about one; the
        // tenth on either side leaves room for single frames.
        void AssertWaits(Func<float> elapsed)
        {
            game.Seconds(1);
            game.Focus(false);
            game.Frames();
            var left = elapsed();
            game.Seconds(2);
            Assert.Equal((left, true), (elapsed(), Sound.IsPaused));
            game.Focus(true);
            game.Seconds(1);
            Assert.InRange(elapsed(), left + 0.9f, left + 1.1f);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Overlays_may_end_in_any_order(bool firstEndsFirst)
    {
        using var game = new TestGame(new() { Draws = false });
        var all = Enumerable.Range(0, 4).Select(i => Scenes.Active.Create($"Canvas {i}").Add<Canvas>()).ToList();
        // Off before any overlay begins, so it must still be off when both have ended.
        all[1].IsEnabled = false;
        // Each overlay spares its own canvas, 2 for the first and 3 for the second, and hides
        // others. A canvas may come back only when no remaining overlay hides it.
        PauseHudVisibility first = new(), second = new();
        first.Hide(all[2], all[2].Object);
        second.Hide(all[3], all[3].Object);
        second.KeepVisible(all[0]);
        Assert.Equal([false, false, false, true], all.Select(c => c.IsEnabled));       // the first still hides what the second allows
        all[2].IsEnabled = true;
        game.Frames();
        Assert.False(all[2].IsEnabled);                         // shown again by its own component, hidden before it is drawn
        (firstEndsFirst ? first : second).Restore();
        // If the first ends, 0 returns because the second allows it, while 2 stays hidden by the
        // second. If the second ends, 2 returns and the first goes on hiding 0 and 3.
        Assert.Equal(firstEndsFirst ? [true, false, false, true] : [false, false, true, false], all.Select(c => c.IsEnabled));
        (firstEndsFirst ? second : first).Restore();
        Assert.Equal([true, false, true, true], all.Select(c => c.IsEnabled));
    }
}
