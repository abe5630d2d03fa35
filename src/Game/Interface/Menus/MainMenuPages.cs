namespace Zumel.Interface;

/// <summary>Builds the pages of the main menu around its <see cref="MainMenu"/>. The right half stays free for the dancer.</summary>
public static class MainMenuPages
{
    private const float Left = 76, Width = 440;     // of the column that everything stands in
    private const float AboveMiddle = 360;          // where its top is, in a window of any height
    private static readonly Color night = new(0.012f, 0.02f, 0.055f);

    public static MainMenu Build(SceneObject root)
    {
        var menu = new MainMenu { safeArea = GameplayHudTheme.SafeRect("Safe Area", root.Add<Canvas>()) };
        BuildMain(menu);
        BuildDifficulty(menu);
        BuildSettings(menu);
        menu.loadingPage = LoadingPage.Build(menu.safeArea);
        return root.Add(menu);
    }

    private static void BuildMain(MainMenu menu)
    {
        var page = Page("Main Page", menu.safeArea, out menu.mainShade);
        menu.mainPage = page.Object;

        var sign = InColumn(WinterMenuLayout.Rect("Sign", page), 72, 150);
        sign.Object.Add(new CarvedPlank { seed = 4, snow = 20, CatchesPointer = false });
        var title = Text("Title", sign, "Даруз", 100, Align.Center);
        title.Rect.Fill();
        (title.IsBold, title.Shadow, title.Outline, title.OutlineColor) = (true, new(0, -5), 3, Color.Hex("5a3418"));
        var goal = Text("Goal", page, HowToPlay.Goal, 22, Align.Center);
        InColumn(goal.Rect, 232, 66);
        goal.Wraps = true;

        Plank("Play", page, "Играть", WinterIcon.Play, 330, primary: true).Clicked.Add(menu.StartGame);
        Plank("Settings", page, "Настройки", WinterIcon.Settings, 450).Clicked.Add(menu.ShowSettings);
        Plank("Quit", page, "Выйти", WinterIcon.Exit, 548).Clicked.Add(menu.Quit);
    }

    private static void BuildDifficulty(MainMenu menu)
    {
        var page = Page("Difficulty Page", menu.safeArea, out menu.difficultyShade);
        menu.difficultyPage = page.Object;
        var title = Text("Title", page, "Выбор сложности", 44, Align.Left);
        InColumn(title.Rect, 78, 66);
        title.IsBold = true;

        var dropdown = DifficultyDropdownStyle.Build("Difficulty dropdown", page);
        InColumn(dropdown.Rect, 162, 84);
        var description = Text("Description", page, "", 25, Align.UpperLeft);
        InColumn(description.Rect, 260, 70);
        description.Wraps = true;
        dropdown.Object.Add(new MainMenuDifficultyDropdown { description = description });

        menu.confirmStart = Plank("Start", page, "Начать", WinterIcon.Play, 362, primary: true);
        menu.confirmStart.Clicked.Add(menu.BeginGame);
        Plank("Back", page, "Назад", WinterIcon.Back, 508).Clicked.Add(menu.ShowMain);      // the notice of an advert has room above it
        HowToPlay.BuildControls(page);
    }

    private static void BuildSettings(MainMenu menu)
    {
        var view = WinterMenuLayout.BuildMainSettings(WinterMenuLayout.Rect("Settings Page", menu.safeArea).Fill());
        (menu.settingsPage, menu.sensitivitySlider, menu.sensitivityValue) = (view.settingsPage, view.slider, view.sensitivityValue);
        (menu.qualityLabels, menu.qualityDescription) = (view.qualityLabels, view.qualityDescription);
        view.Bind(back: menu.ShowMain, menu.SetSensitivity, [menu.SelectLow, menu.SelectMedium, menu.SelectHigh, menu.SelectUltra]);
    }

    private static UiRect Page(string name, UiRect safe, out UiRect shade)
    {
        var page = WinterMenuLayout.Rect(name, safe).Fill();
        shade = WinterMenuLayout.Rect("Shade", page);
        shade.Object.Add(new CornerShadeGraphic { Color = night.Fade(0.7f), fadePower = 0.6f, CatchesPointer = false });
        return page;
    }

    private static UiRect InColumn(UiRect rect, float top, float height) =>
        rect.Pin(new(0, 0.5f), new(Left, AboveMiddle - top - height / 2), new(Width, height));

    private static Label Text(string name, UiRect parent, string text, float size, Align align)
    {
        var label = WinterMenuLayout.Label(name, parent, text, 0, 0, 0, 0, size, WoodenButton.Cream, align);
        label.Shadow = new(0, -2);
        return label;
    }

    private static MenuPressButton Plank(string name, UiRect page, string text, WinterIcon icon, float top, bool primary = false)
    {
        var button = WinterMenuLayout.Button(name, page, text, 0, 0, 0, 0, icon, primary);
        InColumn(button.Rect, top, primary ? 96 : 76);
        WoodenButton.Dress(button, primary ? 42 : 34, seed: (int)top, snow: primary ? 12 : 8);
        return button;
    }
}
