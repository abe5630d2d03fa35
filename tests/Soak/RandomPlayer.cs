using Zumel.World;

namespace Zumel.Tests.Soak;

/// <summary>Somebody who tries everything: runs about, grabs, throws, opens menus and clicks whatever there is.</summary>
internal sealed class RandomPlayer(TestGame game, Dice dice)
{
    private static readonly Key[] walking = [Key.W, Key.W, Key.W, Key.A, Key.S, Key.D, Key.Shift, Key.Ctrl];
    private static readonly Key[] doing =
    [
        Key.E, Key.E, Key.E, Key.F, Key.Q, Key.R, Key.G, Key.T, Key.J, Key.Space, Key.Tab, Key.Escape,
        Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.MouseLeft, Key.MouseLeft, Key.MouseRight,
    ];
    private static readonly Key[] handling = [Key.E, Key.E, Key.E, Key.F, Key.R, Key.MouseLeft];
    private readonly List<Key> held = [];
    private readonly List<Control> controls = [];

    public void Play(float seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            if (Time.Scale == 0 && dice.Chance(0.3f)) game.Press(Key.Escape);      // enough of the pause
            if (dice.Chance(0.05f)) Travel();
            switch (dice.Range(0, 10))
            {
                case 0: LetGo(); break;
                case 1 or 2: Hold(dice.Pick(walking)); break;
                case 3: Hold(dice.Pick(doing)); break;
                case 4 or 5: game.Press(dice.Pick(doing)); break;
                case 6: ClickSomething(); break;
                default: LookAround(); break;
            }
            game.Frames(dice.Range(1, 40), dice.Chance(0.1f) ? dice.Range(0.001f, 0.1f) : 0.02f);
        }
        LetGo();
    }

    /// <summary>To any place where somebody can stand, to see more in less time: often right before something to use.</summary>
    private void Travel()
    {
        if (Controller.instance is not { } player) return;
        Component? thing = null;
        if (dice.Chance(0.5f) && Scenes.FindAll<InventoryItem>() is { Count: > 0 } items) thing = dice.Pick(items);
        else if (dice.Chance(0.8f) && Scenes.FindAll<InventoryUseTarget>() is { Count: > 0 } targets) thing = dice.Pick(targets);

        var wanted = thing != null ? thing.Object.Position + dice.OnSphere().Flat * 1.5f
            : new Vector3(dice.Range(-60f, 60), dice.Range(0f, 6), dice.Range(-60f, 60));
        if (!Walking.Nearest(wanted, 10, out var place)) return;
        player.Object.Position = place;
        if (dice.Chance(0.3f)) player.Need<PlayerInventory>().TryGrantStack(ItemObjects.Template(dice.Pick(ItemKind.All).Id), 4, 12);
        game.Frames();
        if (thing is not { Alive: true } || Camera.Main is not { } eye) return;

        var there = Rotation.Angles(Rotation.Look(thing.Object.Position - eye.Object.Position));
        Yard.Turn(game, there.Y, -there.X);
        game.Frames(3);
        game.Press(dice.Pick(handling));
    }

    private void Hold(Key key)
    {
        held.Add(key);
        game.Hold(key);
    }

    private void LetGo()
    {
        foreach (var key in held) game.Release(key);
        held.Clear();
    }

    private void LookAround()
    {
        var move = dice.InDisc() * 200;
        for (var i = 0; i < 10; i++)
        {
            game.MoveMouse(move / 10);
            game.Frames();
        }
    }

    private void ClickSomething()
    {
        Scenes.FindAll(into: controls);
        if (controls.Count == 0 || Input.IsMouseLocked) return;
        game.PointAt(dice.Pick(controls).Rect.Screen.Center);
        game.Frames();
        game.Press(Key.MouseLeft);
    }
}
