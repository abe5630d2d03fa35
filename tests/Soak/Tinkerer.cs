using static Zumel.Tests.Toybox;

namespace Zumel.Tests.Soak;

/// <summary>Plays a sandbox run with every control at random, and then retries, which must give a normal run.</summary>
internal sealed class Tinkerer(TestGame game, Dice dice, Action<string> tell)
{
    private static readonly Key[] keys = [Key.W, Key.W, Key.A, Key.S, Key.D, Key.Space, Key.Ctrl, Key.Shift, Key.E, Key.G, Key.MouseLeft];

    private readonly Toybox tools = new(game);
    private readonly HashSet<SandboxActor> beaten = [];

    /// <summary>Begins in the main menu.</summary>
    public void Play(float seconds)
    {
        tools.Enter();
        var stored = Stored;
        var run = GameRunState.Active!;
        tools.GoToMeadow();
        for (var end = Time.RealNow + seconds; Time.RealNow < end && !run.IsFinished;)
        {
            if (Director.MenuOpen) Fiddle();
            else Romp();
            Judge(run);
        }
        if (Stored != stored) tell($"The sandbox changed what is stored, from\n{stored}\nto\n{Stored}");

        run.Retry();
        tools.AwaitRun(after: run);
        var isNormal = !Director.SessionActive && Director.Actors.Count == 0 && Pilot.Dad.Object.LocalScale == Vector3.One;
        if (!isNormal || Time.Scale != 1) tell("Something of the sandbox is left in the next run.");
    }

    private void Fiddle()
    {
        var name = dice.Pick(Part("Sandbox Panel").AllBelow<Control>().FindAll(IsInSight)).Name;
        switch (dice.Range(0, 10))
        {
            case 0: game.Press(dice.Pick([Key.F2, Key.Escape])); break;
            case 1: tools.Spawn(dice.Pick([CloneCard, SnowmanCard]), dice.Range(1, 11)); break;
            case 2: tools.Spawn(dice.Pick(Director.Catalog!.entries).id, dice.Range(1, 11)); break;
            case 3: tools.Slide(dice.Pick(["Размер Вуни", "Размер клонов Вуни"]), dice.Range(0f, 1)); break;
            case < 7: tools.Open(1); break;
            default: tools.Click(name); break;
        }
        if (!Director.MenuOpen || !Part("Spawn").IsEnabled) return;

        // So that every card can be found again.
        Director.Window.Search(dice.Pick(["", "а", "e"]));
        Director.Window.Search("");
        Director.Window.SelectFilter(0);
        game.Frames();

        static bool IsInSight(Control control) => Ui.At(control.Rect.Screen.Center)?.Above<Control>() == control;
    }

    private void Romp()
    {
        var key = dice.Pick(keys);
        game.Hold(key);
        game.MoveMouse(dice.InDisc() * 150);
        game.Frames(dice.Range(1, 100));
        game.Release(key);
        if (dice.Chance(0.1f)) game.Frames(delta: 0.5f);
        if (dice.Chance(0.25f)) game.Press(dice.Pick([Key.F2, Key.F2, Key.F2, Key.Escape]));
        if (!PauseMenu.IsPaused) return;
        game.Seconds(0.3f);
        game.Press(Key.Escape);
    }

    private void Judge(GameRunState run)
    {
        game.Frames(2);
        if (Director.Actors.Any(actor => actor.Alive && beaten.Contains(actor))) tell("A beaten fighter has stood up.");
        beaten.UnionWith(Director.Actors.Where(actor => !actor.Alive));
        beaten.IntersectWith(Director.Actors);

        var standsStill = Director.MenuOpen || run.IsFinished || run.CaptureInProgress;
        if (!standsStill && Time.Scale != 1) tell("Time stands still without the window.");
        if (Director.MenuOpen && Input.IsMouseLocked) tell("The mouse is held in the window.");
        if (Camera.Main == null || Scenes.FindAll<Ear>().Count != 1) tell("He has no eye, or not one ear.");
    }
}
