using static Zumel.Tests.Toybox;

namespace Zumel.Tests;

public class SandboxWindowTests : SandboxTests
{
    private static bool ShowsButton => Director.Object.Find("Admin tools")!.IsActive;

    [Fact]
    public void From_the_menu_to_an_ending_it_leaves_no_trace_and_the_retry_is_a_normal_run()
    {
        Game = new(new() { Scene = "MainMenu", Draws = false });
        Tools.Enter();
        var stored = Stored;
        Assert.True(Run.IsSandboxRun && ShowsButton && SandboxDirector.ProtectsPlayer);
        Assert.False(Run.TryBeginCapture(out _));

        Tools.GoToMeadow();
        Tools.Spawn(CloneCard, 3);
        Tools.Slide("Размер Вуни", 1);
        Tools.Press("Flight");
        Run.AddCoins(50);
        Assert.True(Run.TryEscape(EndingId.Car));
        Assert.False(Director.FlightActive);
        Run.ShowEndingStatistics();
        Game.Seconds(2);
        Assert.Contains(Interface.Pages.Seen(), label => label.Text == "Без наград");
        Assert.Equal(stored, Stored);

        var sandbox = Run;
        Run.Retry();
        Tools.AwaitRun(after: sandbox);
        Game.Press(Key.F2);
        Assert.False(Run.IsSandboxRun || Director.MenuOpen || ShowsButton || SandboxDirector.ProtectsPlayer);
        Assert.Null(Director.Catalog);
        Assert.Empty(Scenes.FindAll<SandboxActor>());
        Assert.Equal(Vector3.One, Soak.Pilot.Dad.Object.LocalScale);
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData(Key.F2)]
    [InlineData(Key.Escape)]
    [InlineData(Key.MouseLeft)]
    public void It_stops_the_game_and_gives_everything_back(Key closer)
    {
        BeginSandbox();
        var pockets = GiveBoy("hammer");
        var view = Boy.cameraTransform!.Rotation;

        Tools.Open(0);
        Game.MoveMouse(new(200, 50));
        Game.Seconds(0.3f);
        Assert.Equal(0, Time.Scale);
        Assert.False(Input.IsMouseLocked || pockets.hud!.Above<Canvas>()!.IsEnabled || ShowsButton);
        Assert.Equal("Достижения отключены", Footer);

        if (closer == Key.MouseLeft) Tools.Click("Close");
        else Game.Press(closer);
        Game.Frames(3);
        Assert.False(Director.MenuOpen || PauseMenu.IsPaused);
        Assert.True(Input.IsMouseLocked && pockets.CanControl && ShowsButton && pockets.HeldVisual!.IsActive);
        Assert.InRange(Rotation.Angle(view, Boy.cameraTransform.Rotation), 0, 0.5f);

        Game.Press(Key.Escape);
        Game.Press(Key.F2);
        Assert.True(PauseMenu.IsPaused && !Director.MenuOpen);
    }

    [Fact]
    public void Filters_and_search_go_by_what_the_cards_show()
    {
        BeginSandbox();
        LangController.instance!.ChangeLanguage(LangController.Language.Eng);
        Tools.Open(0);
        var window = Director.Window;
        Assert.Equal(SnowmanCard, window.Selected!.id);
        Assert.All(Director.Catalog!.entries, entry => Assert.NotNull(entry.icon));

        Tools.Click("Filter 1");
        Assert.Equal(2, window.VisibleCards);
        Tools.Click("Filter 2");
        Assert.Equal(World.ItemKind.All.Length + 2, window.VisibleCards);
        Tools.Click("Search");
        Game.Type(" BUCKET ");
        Game.Frames(2);
        Assert.Equal(3, window.VisibleCards);
    }

    [Theory]
    [InlineData(0, "0.5×", 1.7f)]
    [InlineData(1, "6.0×", 0.6f)]
    public void A_dwarf_and_a_giant_go_on_with_their_day(float share, string readout, float pitch)
    {
        BeginSandbox();
        Tools.Slide("Размер Вуни", share);
        Assert.Equal(readout, Part("Размер Вуни value").Need<Label>().Text);
        Assert.Equal(pitch, SandboxDirector.VoicePitch(Dad.Object.LocalScale.Y), 0.001f);

        foreach (var kind in new[] { "LaptopTanks", "Borscht", "Toilet", "Bath", "Shashlik", "GarageRepair", "Television" })
        {
            if (kind == "Borscht") Chores.CookSoup();
            if (kind == "Bath") WarmTheBath();
            if (kind == "Shashlik") Meals.GrillShashlik(burns: false);
            Tools.Open(1);
            Tools.Click(kind);
            Assert.False(Director.MenuOpen, kind);
            Game.Until(() => $"{Dad.CurrentActivity}" == kind && Dad.Phase == DadPhase.Resting, within: 180, kind);
            Assert.Equal("", Dad.lastNavigationError);
        }
    }

    [Fact]
    public void An_activity_that_is_not_possible_is_refused()
    {
        BeginSandbox();
        Dad.toiletStation!.Object.IsEnabled = false;
        Tools.Open(1);
        Tools.Click("Toilet");
        Assert.True(Director.MenuOpen);
        Assert.Equal("Занятие сейчас недоступно", Footer);
    }

    [Theory]
    [InlineData(Key.W, Key.None, 12)]
    [InlineData(Key.Space, Key.D, 12)]
    [InlineData(Key.Space, Key.Shift, 36)]
    public void He_flies_and_afterwards_stands_as_he_did(Key key, Key other, float speed)
    {
        BeginSandbox();
        var eye = Boy.cameraTransform!;
        var place = eye.Position;
        var turn = eye.Rotation;
        Tools.Press("Flight");
        Assert.Same(Director.Flight.View, Camera.Main);
        Assert.Same(Camera.Main!.Object, Ear.Place);

        Game.MoveMouse(new(300, 200));
        Game.Hold(key);
        Game.Hold(other);
        Game.Seconds(1);
        Game.Release(key);
        Game.Release(other);
        Assert.Equal(speed, Vector3.Distance(place, Camera.Main.Object.Position), speed / 20);

        Game.Focus(false);
        Game.Frames();
        Game.Focus(true);
        Game.Press(Key.F2);                     // in the frame in which he comes back
        Game.Press(Key.Escape);
        Assert.True(Director.MenuOpen && !PauseMenu.IsPaused);
        Tools.Press("Flight");
        Game.Seconds(0.3f);
        Assert.Same(eye, Camera.Main!.Object);
        Assert.True(Boy.AcceptsGameplayInput && !Boy.Body.IsKinematic);
        Assert.InRange(Vector3.Distance(place, eye.Position), 0, 0.05f);
        Assert.InRange(Rotation.Angle(turn, eye.Rotation), 0, 0.5f);
    }

    [Theory]
    [InlineData(Key.Ctrl, Key.A)]
    [InlineData(Key.Ctrl, Key.S)]
    [InlineData(Key.Space, Key.D)]
    [InlineData(Key.Space, Key.W)]
    public void He_flies_neither_into_the_ground_nor_off_the_land(Key rise, Key way)
    {
        BeginSandbox();
        Tools.Press("Flight");
        Game.Hold(Key.Shift);
        Game.Hold(rise);
        Game.Hold(way);
        for (var second = 0; second < 15; second++)
        {
            Game.Seconds(1);
            var place = Camera.Main!.Object.Position;
            Assert.InRange(place.Y - TerrainSurface.Height(place, null, float.NaN), 0.8f, 61);
        }
    }

    [Fact]
    public void What_he_makes_appears_beside_the_panel()
    {
        BeginSandbox();
        var eye = Boy.cameraTransform!;
        Yard.Turn(Game, 0, 0);                  // level: he sees no ground within reach
        Game.Frames(3);
        Tools.Spawn(CloneCard);
        var clone = Director.Actors.Single().Object.Position;
        Assert.InRange(Vector3.Distance(clone, Boy.Object.Position), 3, 5);

        var seen = Camera.Main!.ToScreen(clone + Vector3.Up);
        var panel = Part("Sandbox Panel").Need<UiRect>().Screen;
        Assert.Equal(panel.X / 2, seen.X, panel.X / 10);
        Tools.Close();
        Game.Seconds(0.5f);
        Assert.Equal(Screen.Width / 2f, Camera.Main.ToScreen(eye.Position + eye.Forward).X, 1f);
    }

    [Fact]
    public void Fingers_fly_him_too()
    {
        BeginSandbox();
        Boy.pcControlInEditor = false;
        Game.Frames(3);
        Game.Click(Director.Object.Find("Admin tools")!.Need<Button>());
        Tools.Press("Flight");
        Game.Frames(3);
        var flier = Camera.Main!.Object;
        var start = flier.Position;

        var up = Director.Object.Find("Up")!.Need<UiRect>().Screen.Center;
        Game.Touch(1, TouchPhase.Began, up);
        Game.Seconds(1);
        Game.Touch(1, TouchPhase.Ended, up);
        Game.Seconds(0.5f);
        Assert.Equal(12, flier.Position.Y - start.Y, 0.6f);

        var stick = Director.Below<FixedJoystick>()!.Rect.Screen.Center;
        Game.Touch(2, TouchPhase.Began, stick);
        Game.Frames();
        Game.Touch(2, TouchPhase.Moved, stick + new Vector2(200, 0));
        Game.Seconds(1);
        Assert.Equal(12, Vector3.Dot(flier.Position - start, flier.Right), 0.6f);
    }

    [Fact]
    public void Leaving_in_flight_with_the_window_open_leaves_nothing_locked()
    {
        BeginSandbox();
        Tools.Press("Flight");
        Tools.Open(0);
        Run.ReturnToMenu();
        Game.Until(() => Scenes.Find<MainMenu>() != null, within: 30);
        Game.Frames(3);
        Assert.True(Time.Scale == 1 && !Input.IsMouseLocked && SandboxDirector.Active == null);
    }
}
