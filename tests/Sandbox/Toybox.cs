namespace Zumel.Tests;

/// <summary>Works the sandbox's window as a player does, by keys and mouse.</summary>
internal sealed class Toybox(TestGame game)
{
    public const string CloneCard = SandboxObjects.CloneId;
    public const string SnowmanCard = SandboxObjects.SnowmanId;

    public static SandboxDirector Director => SandboxDirector.Active!;
    public static string Footer => Part("Footer").Need<Label>().Text;
    public static List<InventoryItem> Items => Director.SpawnedRoot.AllBelow<InventoryItem>();

    /// <summary>All that is stored, as one text.</summary>
    public static string Stored => string.Join('\n', Prefs.All);

    public static SceneObject Part(string name) => Director.Object.Child("Sandbox Canvas")!.Find(name)!;

    public static SandboxEntry Entry(string id) => Director.Catalog!.entries.Single(entry => entry.id == id);

    /// <summary>From the main menu, until he can play.</summary>
    public void Enter()
    {
        game.Seconds(0.2f);
        game.Click(Scenes.Find<MainMenu>()!.mainPage.Find("Sandbox")!.Need<Button>());
        AwaitRun(after: null);
    }

    public void AwaitRun(GameRunState? after)
    {
        game.Until(() => GameRunState.Active is { } run && run != after && Soak.Pilot.IsFree, within: 120);
        game.Frames(3);
    }

    /// <summary>With the free meadow before him.</summary>
    public void GoToMeadow() => new Chores(game).Face(Yard.Meadow - Vector3.Forward * 7, Yard.Meadow with { Y = 0 });

    public void Open(int page)
    {
        if (!Director.MenuOpen) game.Press(Key.F2);
        Assert.True(Director.MenuOpen);
        game.Frames();
        if (!Part(page == 0 ? "Spawn" : "Control").IsEnabled) Click($"Tab {page}");
    }

    public void Close()
    {
        if (Director.MenuOpen) game.Press(Key.F2);
        game.Frames();
    }

    public void Click(string name)
    {
        game.Click(Part(name).Need<Control>());
        game.Seconds(0.4f);
    }

    /// <summary>A button or switch of the second page.</summary>
    public void Press(string name)
    {
        Open(1);
        Click(name);
        Close();
    }

    /// <summary>Clicks so far along a slider, 0 to 1.</summary>
    public void Slide(string title, float share)
    {
        Open(1);
        var area = Part(title + " slider").Need<UiRect>().Screen;
        game.PointAt(new(Maths.Lerp(area.X + 1, area.X + area.Width - 1, share), area.Center.Y));
        game.Frames();
        game.Press(Key.MouseLeft);
        game.Frames();
    }

    /// <summary>Rolls the list to the card, and leaves the window open.</summary>
    public void Spawn(string id, int count = 1)
    {
        Open(0);
        var list = Part("Catalogue").Need<UiRect>();
        var card = Part(id).Need<UiRect>();
        game.PointAt(list.Screen.Center);
        for (var rolls = 0; rolls < 100 && !list.Screen.Contains(card.Screen.Center); rolls++)
        {
            Input.Scroll(MathF.Sign(card.Screen.Center.Y - list.Screen.Center.Y));
            game.Frames();
        }
        Click(id);
        for (var clicks = 0; clicks < 10 && Quantity() != count; clicks++) Click(Quantity() < count ? "Plus" : "Minus");
        Click("Spawn Selected");

        static int Quantity() => int.Parse(Part("Quantity").Need<Label>().Text);
    }

    /// <summary>Without the window, for scenes that are about something else.</summary>
    public static void Conjure(string id, int count)
    {
        for (var left = count; left > 0; left -= 10) Director.Spawn(Entry(id), Math.Min(left, 10));
    }
}
