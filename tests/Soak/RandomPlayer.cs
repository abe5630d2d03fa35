/*
 * Drives a game with random input for a span of time. Play loops on the clock: each turn it sets a
 * frame length, looks at the state of the game (intro, pause, hands free or not), does one thing
 * that fits and waits a moment. Browse goes first when the game starts in the menu, and ends by
 * calling Play until the menu is gone. Longer deeds are left to the rascal, who draws from the
 * same Dice, so a draw added or dropped in either class changes what follows under the same seed.
 */
namespace Zumel.Tests.Soak;

/// <summary>Somebody who tries everything: runs about, grabs, throws, plagues his father, opens menus and clicks whatever there is.</summary>
internal sealed class RandomPlayer
{
    private const float ShortestFrame = 0.004f;     // s
    private const float LongestFrame = 0.5f;
    private const int ClicksOnPage = 12;

    private static readonly float[] usualFrames = [0.02f, 0.04f, 0.1f];
    /// <summary>
    /// A key that stands here more than once comes up more often: W fills three of the six places.
    /// </summary>
    private static readonly Key[] walking = [Key.W, Key.W, Key.W, Key.A, Key.S, Key.D];
    private static readonly Key[] doing =
    [
        Key.E, Key.E, Key.E, Key.R, Key.G, Key.Space, Key.Space, Key.Enter, Key.Tab, Key.X, Key.Escape,
        Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.MouseLeft, Key.MouseLeft, Key.MouseRight,
    ];
    private static readonly Key[] handling = [Key.E, Key.E, Key.E, Key.R, Key.MouseLeft];

    private readonly TestGame game;
    private readonly Dice dice;
    private readonly Referee referee;
    private readonly Pilot pilot;
    private readonly Rascal rascal;
    private readonly List<Key> held = [];
    private readonly List<Control> controls = [];
    private readonly float usualFrame;

    public RandomPlayer(TestGame game, Dice dice, Action<string> tellFault)
    {
        (this.game, this.dice, referee) = (game, dice, new(tellFault));
        // The chance stands first, so a draw is spent at each call, whether or not the referee
        // awaits a second press.
        pilot = new(game, referee.Look) { PressesTwice = () => dice.Chance(0.3f) && referee.AwaitsSecondPress() };
        rascal = new(pilot, referee, dice);
        usualFrame = dice.Pick(usualFrames);
    }

    private static bool HasHands => App.IsPhone ? Pilot.IsFree : Input.IsMouseLocked;

    public void Play(float seconds)
    {
        // The clock is read between deeds, so one that runs long is not cut short. With zero or
        // negative seconds the loop does not turn at all, and the keys are still let go.
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            // The odd lengths are spread by ratio, so that short frames get as much room as long
            // ones: a draw of 0 gives 0.004 s, 0.5 about 0.045 s (0.004 times the root of 125),
            // and 1 gives 0.5 s.
            pilot.Delta = dice.Chance(0.15f) ? ShortestFrame * MathF.Pow(LongestFrame / ShortestFrame, dice.Range(0f, 1)) : usualFrame;
            // The order matters: the branches after the clicking one can count on a Controller.
            // Without hands he clicks in seven turns of ten, and in the rest he still tries the
            // keys.
            if (Scenes.Find<DaruzIntro>() is { IsPlaying: true } intro) WatchIntro(intro);
            else if (PauseMenu.IsPaused && dice.Chance(0.3f)) pilot.Press(Key.Escape);      // enough of it
            else if (Controller.instance == null || !HasHands && dice.Chance(0.7f)) ClickSomething();
            else if (Pilot.IsFree && dice.Chance(0.15f))
            {
                LetGo();
                rascal.Prank();
            }
            else Fidget();
            pilot.Wait(dice.Range(0.01f, 0.5f));
        }
        LetGo();
    }

    /// <summary>Opens each page of the menu and clicks about on it. Then he begins a run.</summary>
    public void Browse()
    {
        pilot.Wait(0.1f);
        var menu = Scenes.Find<MainMenu>()!;
        foreach (var plank in menu.mainPage.AllBelow<Button>().Where(button => button.Name is not ("Play" or "Sandbox" or "Quit")))
        {
            plank.Click();
            // Ends early once a click has led back to the main page. The Escapes after it are for
            // pages that are still open, one within another.
            for (var clicks = 0; clicks < ClicksOnPage && !menu.MainVisible; clicks++)
            {
                pilot.Wait(0.4f);
                ClickSomething();
            }
            for (var presses = 0; presses < 3; presses++)
            {
                pilot.Wait(0.4f);
                pilot.Press(Key.Escape);
            }
        }
        menu.ShowDifficulty();
        pilot.Wait(0.1f);
        menu.BeginGame();
        while (menu.Alive) Play(1);
    }

    /// <summary>For a while, or to its end.</summary>
    private void WatchIntro(DaruzIntro intro)
    {
        LetGo();
        // Three times in ten the wait may reach 5 s past the last cut, else 3 s at most. The film
        // can end meanwhile, so it is asked again before he presses anything.
        pilot.Wait(dice.Range(0f, dice.Chance(0.3f) ? IntroFilm.Cuts[^1] + 5 : 3));
        if (!intro.IsPlaying) return;
        if (dice.Chance(0.5f)) pilot.Press(Key.Escape);
        else ClickSomething();
    }

    private void Fidget()
    {
        // The arms are read from the top, so "< 4" means 2 and 3, and "< 8" means 4 to 7.
        switch (dice.Range(0, 20))
        {
            case 0: Explore(); break;
            case 1: Disturb(); break;
            case < 4: LetGo(); break;
            case < 8: Hold(dice.Pick(walking)); break;
            case < 10: Hold(dice.Pick(doing)); break;
            case < 15: pilot.Press(dice.Pick(doing)); break;
            default: LookAround(); break;
        }
    }

    /// <summary>To any place where somebody can stand, to see more in less time: often right before something to use.</summary>
    private void Explore()
    {
        Component? thing = null;
        // With both kinds in the scene, half the trips go to an item, 0.5 * 0.8 = 0.4 to a target
        // and 0.1 to open ground. If there are no items, a target gets its chance instead.
        if (dice.Chance(0.5f) && Scenes.FindAll<InventoryItem>() is { Count: > 0 } items) thing = dice.Pick(items);
        else if (dice.Chance(0.8f) && Scenes.FindAll<InventoryUseTarget>() is { Count: > 0 } targets) thing = dice.Pick(targets);

        // Drawn in by 2, so that a random place does not fall on the fence itself.
        var fence = Area.From(Plan.Estate.Yard.FenceRect).Grown(-2);
        var wanted = thing != null ? thing.Object.Position + dice.OnSphere().Flat * 1.5f
            : fence.Middle + fence.Size * new Vector3(dice.Range(-0.5f, 0.5f), 0, dice.Range(-0.5f, 0.5f));
        if (!rascal.TravelTo(wanted)) return;
        var gift = dice.Pick(ItemKind.All).Id;
        if (dice.Chance(0.3f) && !Referee.IsAskedFor(gift)) Pilot.Pockets.TryGrantStack(ItemObjects.Template(gift), 4, 12);
        if (!thing.Alive) return;
        pilot.LookAt(thing.Object.Position);
        pilot.Frame();
        pilot.Press(dice.Pick(handling));
    }

    /// <summary>What comes from outside the game.</summary>
    private void Disturb()
    {
        if (dice.Chance(0.5f))
        {
            // The width follows from the height: at 480 it lies between 600 and 1152.
            var height = dice.Range(480, 1440);
            game.Resize((int)(height * dice.Range(1.25f, 2.4f)), height);
            return;
        }
        game.Focus(false);
        pilot.Wait(dice.Range(0.02f, 3));
        game.Focus(true);
        if (PauseMenu.IsPaused) pilot.Press(Key.Escape);
    }

    private void Hold(Key key)
    {
        held.Add(key);
        pilot.Down(key);
    }

    private void LetGo()
    {
        // A key that was held twice stands in the list twice and is released twice, which leaves
        // it up all the same.
        foreach (var key in held) pilot.Up(key);
        held.Clear();
    }

    private void LookAround()
    {
        if (App.IsPhone)
        {
            pilot.LookAt(Pilot.Boy.cameraTransform!.Position + dice.OnSphere());
            return;
        }
        // Dealt out over ten frames, so that the view turns in steps and not in one jump.
        var move = dice.InDisc() * 200;
        for (var i = 0; i < 10; i++)
        {
            game.MoveMouse(move / 10);
            pilot.Frame();
        }
    }

    private void ClickSomething()
    {
        LetGo();
        Scenes.FindAll(into: controls);
        if (controls.Count == 0) return;
        pilot.Click(dice.Pick(controls).Rect.Screen.Center);
    }
}
