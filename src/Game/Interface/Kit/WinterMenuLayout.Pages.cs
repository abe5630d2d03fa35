/*
 * Builds the pause screen, with a main page and a settings page, and the settings page of the
 * menu. BuildPause and BuildMainSettings each return a View holding the parts their owner works
 * with. Both settings pages come from BuildSettingsPanel, which starts with a bare head and lets
 * AddRow lengthen the panel card by card, so cards stand in the order of the calls. The owner
 * passes its handlers to View.Bind, which needs a built settings page: before that backButton and
 * slider are null.
 */
namespace Zumel.Interface;

// The pause and the settings. The settings are the same page in the menu and in the pause.
public static partial class WinterMenuLayout
{
    public const string SettingsPanelName = "Mobile Settings Panel";

    private const float PauseFirst = 110;
    private const float PauseStep = 102;        // from the top of the panel to its buttons
    private const float SettingsWidth = 1560;
    private const float SettingsHead = 146;
    private const float RowHeight = 129;
    /// <summary>
    /// Measured from the left edge of a card, for Box. The controls end at 552 + 956 = 1508, which
    /// leaves the same 52 on the right that the separators keep.
    /// </summary>
    private const float ControlsLeft = 552;
    private const float ControlsWidth = 956;    // within a row
    public const float ChoiceText = 32;         // the size of its letters

    /// <summary>The parts of a page that its owner needs; what a builder does not make stays empty.</summary>
    public sealed class View
    {
        public Canvas canvas = null!;
        public UiRect safeArea = null!;
        public UiRect panel = null!;
        public UiRect hudSafe = null!;
        public SceneObject overlay = null!;
        public SceneObject mainPage = null!;
        public SceneObject settingsPage = null!;
        public MenuPressButton pauseButton = null!;
        public MenuPressButton continueButton = null!;
        public MenuPressButton settingsButton = null!;
        public MenuPressButton hintsButton = null!;
        public MenuPressButton quitButton = null!;
        public MenuPressButton backButton = null!;
        public MenuPressButton[] qualityButtons = [];
        public Label[] qualityLabels = [];
        public Label sensitivityValue = null!;
        public Label qualityDescription = null!;
        public Slider slider = null!;

        /// <summary>Tells the owner what is done on the settings page.</summary>
        public void Bind(Action back, Action<float> sensitivity, Action<int> quality)
        {
            backButton.Clicked.Add(back);
            slider.Changed.Add(sensitivity);
            // The level handed on is the place of the button in its row, which is also the index
            // of its profile. Each turn of the loop has its own level, so every handler keeps its
            // number.
            foreach (var (level, button) in qualityButtons.Index()) button.Clicked.Add(() => quality(level));
        }
    }

    /// <summary>The dimmed screen of a pause with its two pages, and the button that opens it.</summary>
    public static View BuildPause(SceneObject owner)
    {
        var view = new View { canvas = Ui.Create<Canvas>(owner, "Pause Canvas") };
        view.canvas.Order = CanvasOrder.Pause;
        view.overlay = Rect("Pause Overlay", view.canvas).Fill().Object;
        view.overlay.Add(new Picture { Color = new(0.015f, 0.02f, 0.03f, 0.86f) });
        view.safeArea = GameplayHudTheme.SafeRect("Safe Area", view.overlay);
        BuildPausePage(Rect("Pause Page", view.safeArea).Fill(), view);
        BuildSettings(Rect("Settings Page", view.safeArea).Fill(), view);

        // Outside the overlay, so that the pause button does not vanish with it.
        view.hudSafe = GameplayHudTheme.SafeRect("HUD safe area", view.canvas);
        view.pauseButton = Button("Open Pause", view.hudSafe, "Пауза", 0, 0, 130, 56, WinterIcon.Pause);
        // The settings page is switched off separately, so that enabling the overlay shows the
        // main page alone. The pause button stays hidden until it is enabled too.
        view.overlay.IsEnabled = false;
        view.settingsPage.IsEnabled = false;
        view.pauseButton.Object.IsEnabled = false;
        return view;
    }

    private static void BuildPausePage(UiRect page, View view)
    {
        view.mainPage = page.Object;
        var panel = Center("Panel", page, 500);
        view.panel = panel;
        Label("Title", panel, "Пауза", 60, 34, 386, 62, 46, WoodenButton.Cream, Align.Left).IsBold = true;
        view.continueButton = Board("Continue", "Продолжить", WinterIcon.Play, 0);
        view.settingsButton = Board("Settings", "Настройки", WinterIcon.Settings, 1);
        view.hintsButton = Board("Hints", EndingHintsPanel.Caption, WinterIcon.Endings, 2);
        view.hintsButton.Below<Label>(inactiveToo: true)!.Object.Add(new LocalizedText { textID = "hints_title" });
        view.quitButton = Board("Quit", PauseMenu.QuitCaption, WinterIcon.Exit, 3);

        // The last board ends at 110 + 3 * 102 + 90 = 506 and the goal takes 512 to 568, within
        // the 636 that Center gives the panel. A fifth board would push it down to 670, past the
        // lower edge.
        var goal = Label("Goal", panel, "", 0, PauseFirst + 4 * PauseStep - 6, 490, 56, 21, Gold, Align.Center);
        goal.Wraps = true;
        goal.Object.Add<GoalLine>();
        HowToPlay.BuildControls(page);

        MenuPressButton Board(string name, string text, WinterIcon icon, int place)
        {
            var button = Button(name, panel, text, 0, PauseFirst + PauseStep * place, 422, 90, icon, primary: place == 0);
            button.UseExactBounds();
            WoodenButton.Dress(button, 34, seed: 20 + place, snow: 7);
            return button;
        }
    }

    /// <summary>The settings over the stage of the menu. Only here the language can be changed.</summary>
    public static View BuildMainSettings(UiRect page)
    {
        Rect("Page dimming", page).Fill().Object.Add(new Picture { Color = new(0.015f, 0.02f, 0.03f, 0.5f) });
        var view = new View();
        var panel = BuildSettingsPanel(page, view);
        view.panel = panel;
        // Added after the shared cards, so the language comes fourth and the panel ends 146 + 4 *
        // 129 = 662 high.
        var language = DifficultyDropdownStyle.Build("Language dropdown", AddRow(panel, "Language Card", "Язык", WinterIcon.Globe));
        Box(language.Rect, ControlsLeft, 18, ControlsWidth, 92);
        language.Object.Add<MainMenuLanguageDropdown>();
        RunTimerSettings.Install(page.Object);
        return view;
    }

    /// <summary>
    /// Leaves view.panel as it was, so in a pause that stays the panel of the main page.
    /// BuildMainSettings calls BuildSettingsPanel itself, because it needs the panel for one more
    /// card.
    /// </summary>
    public static void BuildSettings(UiRect page, View view)
    {
        BuildSettingsPanel(page, view);
        RunTimerSettings.Install(page.Object);
    }

    private static UiRect BuildSettingsPanel(UiRect page, View view)
    {
        view.settingsPage = page.Object;
        var panel = Center(SettingsPanelName, page, SettingsWidth);
        // Center made the panel 636 high. It has to shrink to its head before the first AddRow,
        // which takes the present height as the top of its card.
        panel.Size = new(SettingsWidth, SettingsHead);
        // Applied after the fit to the room. A panel of 1560 by 533 in a room of 1920 by 1080 fits
        // at 1920 / 1600 = 1.2 and is shown at 1.2 * 0.92 = 1.104.
        panel.Need<WinterPanelFit>().contentScale = 0.92f;
        Sheet(panel, 26);

        view.backButton = WoodenButton.Back(panel, "Назад", new(52, 34), new(300, 84));
        Label("Title", panel, "Настройки", 0, 34, 800, 84, 50, WoodenButton.Cream, Align.Center).IsBold = true;

        var sensitivity = AddRow(panel, "Sensitivity Card", "Чувствительность", WinterIcon.Mouse);
        view.slider = SensitivitySlider(sensitivity);
        view.sensitivityValue = Label("Sensitivity value", sensitivity, "", 36, Gold, Align.Center);
        Box(view.sensitivityValue.Rect, 1340, 18, 168, 92);

        var quality = AddRow(panel, "Quality Card", "Качество графики", WinterIcon.Graphics);
        var levels = PauseMenuProfiles.Load().profiles.Select((profile, i) => ($"Quality {i}", profile.label));
        // The buttons end at 14 + 72 = 86 and the description takes 90 to 124, so both fit into a
        // row of 129.
        view.qualityButtons = Choices(quality, "Quality levels", 14, 72, [.. levels]);
        view.qualityLabels = [.. view.qualityButtons.Select(button => button.Below<Label>(inactiveToo: true)!)];
        view.qualityDescription = Label("Quality description", quality, "", 24, Muted, Align.Center);
        Box(view.qualityDescription.Rect, ControlsLeft, 90, ControlsWidth, 34);

        var frameRate = AddRow(panel, "Frame Rate Card", "Ограничение FPS", WinterIcon.Monitor);
        Choices(frameRate, "Frame rate choices", 28, 72, [("FPS 30", "30 FPS"), ("FPS 60", "60 FPS"), ("FPS 120", "120 FPS")]);
        return panel;
    }

    /// <summary>The panel grows by a card with a line below it.</summary>
    private static UiRect AddRow(UiRect panel, string name, string title, WinterIcon icon)
    {
        // Read before the panel grows, since its old lower edge is the upper edge of the new card:
        // 146 for the first, 275 for the second.
        var top = panel.Size.Y;
        panel.Size += new Vector2(0, RowHeight);
        var line = Rect($"Separator {(top - SettingsHead) / RowHeight:0}", panel);
        Box(line, 52, panel.Size.Y, SettingsWidth - 104, 1);
        Shape(line, Color.White.Fade(0.25f), 0);        // its soft edges show in small windows too
        return Section(name, panel, top, title, icon);
    }

    /// <summary>A card of the settings: an icon and a title on the left, room for controls on the right.</summary>
    public static UiRect Section(string name, UiRect page, float top, string title, WinterIcon icon)
    {
        var card = Rect(name, page);
        Place(card, 0, top, SettingsWidth, RowHeight);
        // Box replaces the place that Icon gave. Icon and title share a middle line at 64, as do
        // controls that are 92 high and start at 18.
        Box(Icon("Icon", card, icon, 0, 0, 56, 56).Rect, 58, 36, 56, 56);
        Box(Label("Title", card, title, 34, Color.White, Align.Left).Rect, 135, 18, 402, 92);
        return card;
    }

    private static MenuPressButton[] Choices(UiRect card, string name, float top, float height, (string Name, string Text)[] choices)
    {
        const float gap = 14;
        var strip = Rect(name, card);
        Box(strip, ControlsLeft, top, ControlsWidth, height);
        // A row has one gap less than buttons, so one gap is added before dividing. Three choices
        // give a step of 970 / 3 = 323.3 and buttons 309.3 wide, which with two gaps fill the 956.
        var step = (ControlsWidth + gap) / choices.Length;
        var buttons = new MenuPressButton[choices.Length];
        for (var i = 0; i < buttons.Length; i++)
        {
            // Counted from the middle of the strip: three buttons stand at -323.3, 0 and 323.3.
            var x = (i - (buttons.Length - 1) / 2f) * step;
            var button = Button(choices[i].Name, strip, choices[i].Text, x, 0, step - gap, height);
            buttons[i] = button;
            Choice(button, ChoiceText);
        }
        // Has to wait until the whole row exists. Button configured each one with itself as the
        // only neighbour, and this replaces that with the full row.
        Group(buttons);
        return buttons;
    }

    private static Slider SensitivitySlider(UiRect card)
    {
        const float height = 92;
        const float thickness = 8;
        const float knob = 38;
        var rect = Rect("Sensitivity Slider", card);
        Box(rect, ControlsLeft, 18, 760, height);
        rect.Object.Add(new Picture { Color = Color.Clear });

        var track = Rect("Track", rect).Fill();
        // Both edges move in by (92 - 8) / 2 = 42, which leaves a track 8 thick at half the height
        // of the slider.
        track.OffsetLow = new(0, (height - thickness) / 2);
        track.OffsetHigh = new(0, (thickness - height) / 2);
        Shape(track, Color.White.Fade(0.22f), thickness / 2);
        var fill = Rect("Fill", track).Fill();
        Shape(fill, Gold, thickness / 2);

        var area = Rect("Handle Area", rect);
        area.AnchorLow = new(0, 0.5f);
        area.AnchorHigh = new(1, 0.5f);
        // The width is that of the slider less one knob, 760 - 38 = 722. The middle of the handle
        // so keeps 19 from either end, and the knob does not stick out.
        area.Size = new(-knob, knob);
        var handle = Rect("Handle", area);
        handle.Size = new(knob);
        var grip = Shape(handle, Color.White, knob / 2);
        // Shape makes surfaces that let the pointer through, but this one is the Target of the
        // slider.
        grip.CatchesPointer = true;
        return rect.Object.Add(new Slider
        {
            Min = LookSensitivity.Least,
            Max = LookSensitivity.Most,
            Value = LookSensitivity.Usual,
            Bar = fill,
            Handle = handle,
            Target = grip,
            Tints = new() { Pressed = Gold },
        });
    }
}
