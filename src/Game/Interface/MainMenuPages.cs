/*
 * Builds the main menu as a tree under one canvas and connects its buttons to a MainMenu. Build
 * makes the menu object first, so that each page builder can store its page in it and subscribe
 * its methods, and adds it to the root at the end. Page supplies the shaded background of the main
 * and difficulty pages, Text their labels and Plank their wooden buttons; the settings page has a
 * plain dimming and leaves its controls to SettingsPage.
 */
namespace Zumel.Interface;

/// <summary>Builds the pages of the main menu around its <see cref="MainMenu"/>.</summary>
public static class MainMenuPages
{
    private const float Left = 76;              // where everything on the left begins
    private static readonly Color night = new(0.012f, 0.02f, 0.045f);

    public static MainMenu Build(SceneObject root)
    {
        var canvas = root.Add<Canvas>();
        var safe = WinterMenuLayout.Rect("Safe Area", canvas).Fill();
        safe.Object.Add<GameplayHudSafeArea>();
        var menu = new MainMenu { safeArea = safe };
        BuildMain(menu, safe);
        BuildDifficulty(menu, safe);
        BuildSettings(menu, safe);
        menu.loading = LoadingPage.Build(safe);
        // Added last, because Created already needs the settings, the loading page and all three
        // pages.
        return root.Add(menu);
    }

    private static void BuildMain(MainMenu menu, UiRect safe)
    {
        var page = Page("Main Page", safe, 0.5f);
        menu.mainPage = page.Object;

        // Pinned to the upper left corner, so a negative height leads down.
        var sign = WinterMenuLayout.Rect("Sign", page).Pin(new(0, 1), new(Left, -58), new(440, 124));
        sign.Object.Add(new CarvedPlank { seed = 4, snow = 17, CatchesPointer = false });
        var title = Text("Title", sign, "Даруз", 78, Align.Center);
        title.Rect.Fill();
        (title.IsBold, title.Shadow, title.MinFontSize) = (true, new(0, -4), 40);

        // Each top is the one above plus that plank's height and a gap of 24: 230 + 96 + 24 = 350,
        // and 350 + 80 + 24 = 454.
        Plank("Play", page, "Играть", WinterIcon.Play, 230, 96, true).Clicked.Add(menu.StartGame);
        Plank("Settings", page, "Настройки", WinterIcon.Settings, 350, 80).Clicked.Add(menu.ShowSettings);
        Plank("Quit", page, "Выйти", WinterIcon.Exit, 454, 80).Clicked.Add(menu.Quit);
    }

    private static void BuildDifficulty(MainMenu menu, UiRect safe)
    {
        var page = Page("Difficulty Page", safe, 0.635f);
        menu.difficultyPage = page.Object;
        var title = Text("Title", page, "Выбор сложности", 44, Align.Left);
        title.Rect.Pin(new(0, 1), new(Left, -86), new(560, 66));
        title.IsBold = true;

        var area = WinterMenuLayout.Rect("Difficulty", page).Pin(new(0, 1), new(Left, -186), new(520, 84));
        // As many visible rows as options, so the open list has nothing to scroll. The options
        // stay blank until MainMenuDifficultyDropdown names them.
        var dropdown = MenuDropdown.Build("Difficulty dropdown", area, options: 4, visibleRows: 4, fontSize: 36);
        dropdown.Rect.Fill();
        var description = Text("Description", page, "", 25, Align.UpperLeft);
        description.Rect.Pin(new(0, 1), new(Left + 4, -286), new(520, 70));
        description.Wraps = true;
        // It sits on the dropdown's own object, where its Created looks for the Dropdown.
        dropdown.Object.Add(new MainMenuDifficultyDropdown { description = description });

        Plank("Start", page, "Начать", WinterIcon.Play, 380, 96, true).Clicked.Add(menu.BeginGame);
        Plank("Back", page, "Назад", WinterIcon.Back, 500, 80).Clicked.Add(menu.ShowMain);
        // The open list lies over the buttons.
        area.Object.Index = area.Object.Parent!.Children.Count;
    }

    private static void BuildSettings(MainMenu menu, UiRect safe)
    {
        var page = WinterMenuLayout.Rect("Settings Page", safe).Fill();
        menu.settingsPage = page.Object;
        // Made before the controls of the page, so that it lies behind them.
        WinterMenuLayout.Rect("Page dimming", page).Fill().Object.Add(new Picture { Color = night.Fade(0.72f) });
        menu.settings = new(page, hasLanguage: true);
        menu.settings.backButton.Clicked.Add(menu.ShowMain);
        // The value goes through the menu, which rounds and stores it and then has the page show
        // the result.
        menu.settings.slider.Changed.Add(menu.SetSensitivity);
    }

    private static UiRect Page(string name, UiRect safe, float shade)
    {
        var page = WinterMenuLayout.Rect(name, safe).Fill();
        var dark = WinterMenuLayout.Rect("Shade", page).Fill();
        dark.Object.Add(new CornerShadeGraphic { Color = night.Fade(0.62f), share = shade, fadePower = 0.8f, CatchesPointer = false });
        ScreenShade.Attach(dark);
        return page;
    }

    private static Label Text(string name, UiRect parent, string text, float size, Align align)
    {
        // The zero position and size do not last: callers lay the label out with Fill or Pin.
        var label = WinterMenuLayout.Label(name, parent, text, 0, 0, 0, 0, size, WoodenButton.Cream, align);
        label.Shadow = new(0, -2);
        return label;
    }

    private static MenuPressButton Plank(string name, UiRect page, string text, WinterIcon icon, float top, float height, bool primary = false)
    {
        var button = WinterMenuLayout.Button(name, page, text, 0, 0, 440, height, icon, primary);
        button.Rect.Pin(new(0, 1), new(Left, -top), new(440, height));
        // The top doubles as the seed, so planks at different heights of a page get different
        // seeds, such as 230 and 350.
        WoodenButton.Dress(button, primary ? 42 : 36, seed: (int)top, snow: primary ? 12 : 8);
        return button;
    }
}
