namespace Zumel.Interface;

/// <summary>Builds the pages of the main menu around its <see cref="MainMenu"/>.</summary>
public static class MainMenuPages
{
    private const float Left = 76;              // where everything on the left begins
    private static readonly Color night = new(0.012f, 0.02f, 0.045f);
    private static readonly Color cream = Color.Hex("fff3dc");

    public static MainMenu Build(SceneObject root)
    {
        var canvas = root.Add<Canvas>();
        var safe = WinterMenuLayout.Rect("Safe Area", canvas).Fill();
        var menu = new MainMenu { safeArea = safe };
        BuildMain(menu, safe);
        BuildDifficulty(menu, safe);
        BuildSettings(menu, safe);
        BuildLoading(menu, safe);
        return root.Add(menu);
    }

    private static void BuildMain(MainMenu menu, UiRect safe)
    {
        var page = Page("Main Page", safe, 0.5f);
        menu.mainPage = page.Object;

        var sign = WinterMenuLayout.Rect("Sign", page).Pin(new(0, 1), new(Left, -58), new(440, 124));
        sign.Object.Add(new CarvedPlank { seed = 4, snow = 17, CatchesPointer = false });
        var title = Text("Title", sign, "Даруз", 78, Align.Center);
        title.Rect.Fill();
        (title.IsBold, title.Font, title.Shadow, title.MinFontSize) = (true, null, new(0, -4), 40);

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
        var dropdown = MenuDropdown.Build("Difficulty dropdown", area, options: 4, visibleRows: 4, fontSize: 36);
        dropdown.Rect.Fill();
        var description = Text("Description", page, "", 25, Align.UpperLeft);
        description.Rect.Pin(new(0, 1), new(Left + 4, -286), new(520, 70));
        description.Wraps = true;
        dropdown.Object.Add(new MainMenuDifficultyDropdown { description = description });

        Plank("Start", page, "Начать", WinterIcon.Play, 380, 96, true).Clicked.Add(menu.BeginGame);
        Plank("Back", page, "Назад", WinterIcon.Back, 500, 80).Clicked.Add(menu.ShowMain);
        // The open list lies over the buttons.
        area.Object.Index = area.Object.Parent!.Children.Count;
    }

    private static void BuildSettings(MainMenu menu, UiRect safe)
    {
        const float rowHeight = 129, firstRow = 146, controls = 552, controlsWidth = 956;
        var page = WinterMenuLayout.Rect("Settings Page", safe).Fill();
        menu.settingsPage = page.Object;
        WinterMenuLayout.Rect("Page dimming", page).Fill().Object.Add(new Picture { Color = night.Fade(0.72f) });

        var panel = WinterMenuLayout.Rect("Mobile Settings Panel", page);
        panel.Size = new(1560, 800);
        panel.Object.Add<WinterPanelFit>();
        var surface = WinterMenuLayout.Shape(panel, new(0.06f, 0.075f, 0.1f, 0.93f), 26);
        (surface.border, surface.stroke, surface.bottom) = (WinterMenuLayout.Gold.Fade(0.35f), 2, new(0.03f, 0.04f, 0.06f, 0.96f));

        var back = WinterMenuLayout.Button("Back", panel, "Назад", 0, 0, 300, 84, WinterIcon.Back);
        Box(back.Rect, 52, 34, 300, 84);
        Enlarge(back, 34, 40);
        var title = WinterMenuLayout.Label("Title", panel, "Настройки", 0, 34, 800, 84, 46, cream, Align.Center);
        title.IsBold = true;

        var sensitivity = Row(0, "Sensitivity Card", "Чувствительность", WinterIcon.Mouse);
        menu.sensitivitySlider = WinterMenuLayout.SensitivitySlider(sensitivity, 0, 0, 740, 92);
        Box(menu.sensitivitySlider.Rect, controls, 18, 760, 92);
        menu.sensitivitySlider.Changed.Add(menu.SetSensitivity);
        menu.sensitivityValue = WinterMenuLayout.Label("Sensitivity value", sensitivity, "", 0, 0, 168, 92, 36, WinterMenuLayout.Gold, Align.Center);
        Box(menu.sensitivityValue.Rect, 1340, 18, 168, 92);

        menu.qualityButtons = Choices(Row(1, "Quality Card", "Качество графики", WinterIcon.Graphics), "Quality ",
            ["0", "1", "2", "3"], [.. PauseMenuProfiles.profiles.Select(p => p.label)]);
        ReadOnlySpan<Action> choose = [menu.SelectLow, menu.SelectMedium, menu.SelectHigh, menu.SelectUltra];
        for (var i = 0; i < choose.Length; i++) menu.qualityButtons[i].Clicked.Add(choose[i]);

        Choices(Row(2, "Frame Rate Card", "Ограничение FPS", WinterIcon.Monitor), "FPS ", ["30", "60", "120"], ["30 FPS", "60 FPS", "120 FPS"]);

        var language = MenuDropdown.Build("Language dropdown", Row(3, "Language Card", "Язык", WinterIcon.Globe), options: 8, visibleRows: 5, fontSize: 32);
        Box(language.Rect, controls, 18, controlsWidth, 92);
        language.Object.Add<MainMenuLanguageDropdown>();

        for (var i = 0; i < 5; i++)
        {
            var line = WinterMenuLayout.Rect($"Separator {i}", panel);
            Box(line, 52, firstRow + i * rowHeight, 1456, 1);
            line.Object.Add(new Picture { Color = Color.White.Fade(0.2f), CatchesPointer = false });
        }

        UiRect Row(int number, string name, string text, WinterIcon icon)
        {
            var row = WinterMenuLayout.Rect(name, panel);
            Box(row, 0, firstRow + number * rowHeight, 1560, rowHeight);
            Box(WinterMenuLayout.Icon("Icon", row, icon, 0, 0, 56, 56).Rect, 58, 36, 56, 56);
            Box(WinterMenuLayout.Label("Title", row, text, 0, 0, 402, 92, 34, Color.White, Align.Left).Rect, 135, 18, 402, 92);
            return row;
        }

        static MenuPressButton[] Choices(UiRect row, string name, string[] numbers, string[] texts)
        {
            var strip = WinterMenuLayout.Rect("Choices", row);
            Box(strip, controls, 24, controlsWidth, 80);
            var step = (controlsWidth + 14) / numbers.Length;
            var buttons = WinterMenuLayout.Choices(strip, name, numbers, texts, step, step - 14, 32);
            foreach (var button in buttons) WinterMenuLayout.Plate(button.Visual!, "Plate");
            return buttons;
        }
    }

    private static void BuildLoading(MainMenu menu, UiRect safe)
    {
        var page = WinterMenuLayout.Rect("Loading Page", safe).Fill();
        menu.loadingPage = page.Object;
        WinterMenuLayout.Rect("Image", page).Fill().Object.Add(new Picture { Color = night });
        var land = WinterMenuLayout.Rect("Landscape", page);
        (land.AnchorLow, land.AnchorHigh, land.Pivot, land.Size) = (default, new(1, 0), new(0.5f, 0), new(0, 250));
        land.Object.Add(new WinterIconGraphic { icon = WinterIcon.Landscape, Color = Color.Hex("6f8fc4").Fade(0.55f), CatchesPointer = false });

        WinterMenuLayout.Label("Text", page, "Загрузка", 0, 300, 600, 60, 40, cream, Align.Center).IsBold = true;
        var frame = WinterMenuLayout.Rect("Progress", page);
        WinterMenuLayout.Place(frame, 0, 376, 520, 16);
        WinterMenuLayout.Shape(frame, Color.White.Fade(0.16f), 8);
        menu.loadingBar = WinterMenuLayout.Rect("Bar", frame).Fill(3).Object.Add(new Picture { Kind = PictureKind.FilledRight, Color = WinterMenuLayout.Gold });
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
        var label = WinterMenuLayout.Label(name, parent, text, 0, 0, 0, 0, size, cream, align);
        label.Shadow = new(0, -2);
        return label;
    }

    private static MenuPressButton Plank(string name, UiRect page, string text, WinterIcon icon, float top, float height, bool primary = false)
    {
        var button = WinterMenuLayout.Button(name, page, text, 0, 0, 440, height, icon, primary);
        button.Rect.Pin(new(0, 1), new(Left, -top), new(440, height));
        var (visual, size) = (button.Visual!, primary ? 42 : 36);
        Enlarge(button, size, size);
        var label = button.Below<Label>(inactiveToo: true)!;
        (label.Color, label.Shadow, button.idleColor) = (cream, new(0, -2.5f), cream);
        button.SetRestColor(cream);

        var board = WinterMenuLayout.Rect("Board", visual).Fill();
        board.Object.Index = 0;
        var plank = board.Object.Add(new CarvedPlank { seed = (int)top, snow = primary ? 12 : 8, CatchesPointer = false });
        button.Object.Add(new PlankGlow { plank = plank });
        return button;
    }

    /// <summary>A larger text behind a larger icon.</summary>
    private static void Enlarge(MenuPressButton button, float text, float icon)
    {
        var label = button.Below<Label>(inactiveToo: true)!;
        (label.FontSize, label.MinFontSize) = (text, text * 0.6f);
        (label.Rect.OffsetLow, label.Rect.OffsetHigh) = (new(icon + 58, 0), new(-30, 0));
        button.Visual!.Object.Child("Icon")!.Need<UiRect>().Pin(new(0, 0.5f), new(38, 0), new(icon));
    }

    /// <summary>Measured from the upper left corner of the parent.</summary>
    private static void Box(UiRect rect, float x, float top, float width, float height) => rect.Pin(new(0, 1), new(x, -top), new(width, height));
}
