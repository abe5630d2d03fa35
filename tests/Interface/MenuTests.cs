namespace Zumel.Tests.Interface;

public class MenuTests
{
    private static Button ButtonSaying(string text) =>
        Scenes.FindAll<Button>().First(button => button.Below<Label>() is { } label && label.Drawn == text);

    private static void Choose(TestGame game, string option)
    {
        game.Click(Scenes.Find<Dropdown>()!);
        Scenes.Find<ScrollView>()!.Place = Vector2.One;
        game.Click(Scenes.FindAll<Toggle>().First(toggle => toggle.Below<Label>()!.Drawn == option));
    }

    private static void Click(TestGame game, string text)
    {
        game.Click(ButtonSaying(text));
        game.Seconds(0.4f);                     // it acts when it has come back up, and rests a moment
    }

    [Fact]
    public void From_the_first_start_into_the_yard_and_everything_chosen_is_kept()
    {
        var folder = Directory.CreateTempSubdirectory("daruz").FullName;
        try
        {
            using (var game = new TestGame(new() { Scene = "MainMenu", Language = "de", Folder = folder, Draws = false }))
            {
                game.Frames(2);
                Click(game, "Einstellungen");
                Choose(game, "Русский");
                Click(game, "30 FPS");
                Click(game, "Высокое");
                Click(game, "Назад");
                Click(game, "Играть");
                Choose(game, "Сложная");
                var menu = Scenes.Find<MainMenu>()!;
                game.Click(ButtonSaying("Начать"));
                game.Until(() => menu.loading.IsActive && menu.loading.bar.Amount > 0.3f);
                game.Until(() => Controller.instance is { AcceptsGameplayInput: true }, within: 30);
                game.Frames();
                Assert.Single(Scenes.FindAll<PauseMenu>(inactiveToo: true));
                Assert.Equal(GameDifficulty.Hard, GameRunState.Active!.Difficulty);
                Assert.Equal(30, Quality.Current.FrameRate);
                Assert.Contains(Scenes.FindAll<Label>(), label => label.Drawn == "Злой");
            }
            using (var game = new TestGame(new() { Scene = "MainMenu", Language = "de", Folder = folder, Draws = false }))
            {
                game.Frames(2);
                Assert.NotNull(ButtonSaying("Играть"));
                Assert.Equal(GameDifficulty.Hard, MainMenuDifficultyDropdown.Selected);
                Assert.Equal((2, 30), (PauseGraphicsSettings.SelectedIndex, FrameRateSettings.Selected));
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_scene_that_cannot_be_built_leads_back_to_the_menu()
    {
        using var game = new TestGame(new() { Scene = "MainMenu", Language = "en", Draws = false });
        var menu = Scenes.Find<MainMenu>()!;
        game.ExpectError("could not be built");
        Scenes.Define("Broken", _ => throw new InvalidDataException("No ground."));
        foreach (var scene in new[] { "Nowhere", "Broken" })
        {
            menu.gameScene = scene;
            Click(game, "Play");
            Click(game, "Start");
            game.Until(() => !menu.IsLoading);
            Assert.True(menu.MainVisible);
        }
    }

    [Fact]
    public void A_pause_stops_everything_and_gives_it_back()
    {
        using var game = new TestGame(new() { Scene = "Daruz", Language = "ru", Draws = false });
        game.Until(() => Controller.instance is { AcceptsGameplayInput: true }, within: 30);
        game.Frames(2);
        var before = Scenes.FindAll<Canvas>().ToHashSet();
        Assert.True(Input.IsMouseLocked);

        game.Press(Key.Escape);
        game.Frames();
        Assert.Equal((0, true, false), (Time.Scale, Sound.IsPaused, Input.IsMouseLocked));
        Assert.Equal("Pause Canvas", Assert.Single(Scenes.FindAll<Canvas>()).Name);
        Click(game, "Настройки");
        PauseMenu.Instance!.SetSensitivity(1.125f);
        Assert.Contains(Scenes.FindAll<Label>(), label => label.Drawn == "1,10");
        game.Resize(1024, 768);
        game.Frames();
        Assert.True(PauseMenu.Instance.SettingsVisible);
        game.Resize(1280, 720);
        game.Press(Key.Escape);
        Assert.False(PauseMenu.Instance.SettingsVisible);

        game.PointAt(ButtonSaying("Продолжить").Rect.Screen.Center);
        game.Frames();
        game.Press(Key.MouseLeft);
        game.Until(() => !PauseMenu.IsPaused);
        Assert.True(PauseMenu.BlocksGameplayInput);             // for the rest of this frame
        game.Frames(2);
        Assert.Equal((1, false, true), (Time.Scale, Sound.IsPaused, Input.IsMouseLocked));
        Assert.Equal(before, Scenes.FindAll<Canvas>().ToHashSet());
        Assert.Equal(1.1f, Controller.instance!.Sensa);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Overlays_may_end_in_any_order(bool firstEndsFirst)
    {
        using var game = new TestGame(new() { Draws = false });
        var all = Enumerable.Range(0, 4).Select(i => Scenes.Active.Create($"Canvas {i}").Add<Canvas>()).ToList();
        all[1].IsEnabled = false;
        PauseHudVisibility first = new(), second = new();
        first.Hide(all[2], all[2].Object);
        second.Hide(all[3], all[3].Object);
        second.KeepVisible(all[0]);
        Assert.Equal([false, false, false, true], all.Select(c => c.IsEnabled));       // the first still hides what the second allows
        all[2].IsEnabled = true;
        game.Frames();
        Assert.False(all[2].IsEnabled);                         // shown again by its own component, hidden before it is drawn
        (firstEndsFirst ? first : second).Restore();
        Assert.Equal(firstEndsFirst ? [true, false, false, true] : [false, false, true, false], all.Select(c => c.IsEnabled));
        (firstEndsFirst ? second : first).Restore();
        Assert.Equal([true, false, true, true], all.Select(c => c.IsEnabled));
    }
}
