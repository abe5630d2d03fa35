namespace Zumel.Interface;

public static partial class WinterMenuLayout
{
    private const int PauseOrder = 32700;
    private static readonly Vector2 corner = new(1, 1);

    /// <summary>What a page builder made and others need.</summary>
    public sealed class View
    {
        public Canvas? canvas;
        public UiRect? safeArea, panel, hudSafe;
        public SceneObject? overlay, mainPage, settingsPage;
        public MenuPressButton? pauseButton, continueButton, settingsButton, quitButton, backButton;
        public MenuPressButton[] qualityButtons = [];
        public Label[] qualityLabels = [];
        public Label? sensitivityValue, qualityDescription;
        public Slider? slider;
    }

    /// <summary>The dimmed screen of a pause with its two pages, and the button that opens it.</summary>
    public static View BuildPause(SceneObject owner)
    {
        var canvas = Ui.Create<Canvas>(owner, "Pause Canvas");
        canvas.Order = PauseOrder;
        var view = new View { canvas = canvas };

        var overlay = Rect("Pause Overlay", canvas).Fill();
        overlay.Object.Add(new Picture { Color = new(0.015f, 0.02f, 0.03f, 0.86f) });
        view.overlay = overlay.Object;
        view.safeArea = Rect("Safe Area", overlay).Fill();
        view.panel = Center("Panel", view.safeArea, 500);

        var page = Rect("Pause Page", view.panel).Fill();
        view.mainPage = page.Object;
        Label("Title", page, "Пауза", 48, 138, 360, 54, 34, Color.White, Align.Left).IsBold = true;
        view.continueButton = Button("Continue", page, "Продолжить", 0, 238, 360, 64, WinterIcon.Play, primary: true);
        view.settingsButton = Button("Settings", page, "Настройки", 0, 318, 360, 64, WinterIcon.Settings);
        view.quitButton = Button("Quit", page, "Выйти", 0, 398, 360, 64, WinterIcon.Exit);
        Group(view.continueButton, view.settingsButton, view.quitButton);

        var settings = Rect("Settings Page", view.panel).Fill();
        view.settingsPage = settings.Object;
        BuildSettings(settings, view);

        view.hudSafe = Rect("HUD safe area", canvas).Fill();
        view.pauseButton = Button("Open Pause", view.hudSafe, "Пауза", 0, 0, 130, 56, WinterIcon.Pause);
        view.pauseButton.Rect.Pin(corner, new(-20, -20), new(130, 56));

        overlay.Object.IsEnabled = view.settingsPage.IsEnabled = view.pauseButton.Object.IsEnabled = false;
        return view;
    }

    public static void BuildSettings(UiRect page, View view)
    {
        var surface = Rect("Settings Surface", page);
        Place(surface, 0, 44, 580, 606);
        Shape(surface, new(0.025f, 0.035f, 0.05f, 0.48f), 12);
        Label("Title", page, "Настройки", 0, 64, 500, 52, 34, Color.White, Align.Left).IsBold = true;

        var sensitivity = Section("Sensitivity Card", page, 142, "Чувствительность", WinterIcon.Mouse);
        view.sensitivityValue = Label("Sensitivity value", sensitivity, "2,00", 220, 49, 64, 36, 19, Gold, Align.Center);
        view.slider = SensitivitySlider(sensitivity, -34, 44, 368, 48);

        var quality = Section("Quality Card", page, 246, "Качество графики", WinterIcon.Graphics);
        var levels = Rect("Quality levels", quality);
        Place(levels, 0, 34, 500, 48);
        view.qualityButtons = Choices(levels, "Quality ", ["0", "1", "2", "3"], [.. PauseMenuProfiles.profiles.Select(p => p.label)], 128, 120, 17);
        view.qualityLabels = [.. view.qualityButtons.Select(button => button.Below<Label>(inactiveToo: true)!)];
        view.qualityDescription = Label("Quality description", quality, "", 0, 80, 500, 24, 15, Muted, Align.Center);

        var rate = Section("Frame Rate Card", page, 362, "Ограничение FPS", WinterIcon.Monitor);
        var rates = Rect("Frame rate choices", rate);
        Place(rates, 0, 34, 500, 48);
        Choices(rates, "FPS ", ["30", "60", "120"], ["30 FPS", "60 FPS", "120 FPS"], 170, 158, 18);

        view.backButton = Button("Back", page, "Назад", 0, 552, 200, 56, WinterIcon.Back);
        RunTimerSettings.Install(page.Object);
    }

    /// <summary>A row of choices around the middle.</summary>
    public static MenuPressButton[] Choices(UiRect row, string name, string[] numbers, string[] texts, float step, float width, float fontSize)
    {
        var buttons = new MenuPressButton[numbers.Length];
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i] = Button(name + numbers[i], row, texts[i], (i - (numbers.Length - 1) / 2f) * step, 0, width, row.Local.Height);
            Choice(buttons[i], fontSize);
        }
        Group(buttons);
        return buttons;
    }

    public static Slider SensitivitySlider(UiRect parent, float x, float top, float width, float height)
    {
        const float thickness = 4, knob = 18;
        var rect = Rect("Sensitivity Slider", parent);
        Place(rect, x, top, width, height);
        rect.Object.Add(new Picture { Color = Color.Clear });

        var track = Rect("Track", rect).Fill();
        (track.OffsetLow, track.OffsetHigh) = (new(0, (height - thickness) / 2), new(0, (thickness - height) / 2));
        Shape(track, Color.White.Fade(0.22f), thickness / 2);
        var fill = Rect("Fill", track).Fill();
        Shape(fill, Gold, thickness / 2);

        var area = Rect("Handle Area", rect);
        (area.AnchorLow, area.AnchorHigh, area.Size) = (new(0, 0.5f), new(1, 0.5f), new(-knob, knob));
        var handle = Rect("Handle", area);
        handle.Size = new(knob);
        var grip = Shape(handle, Color.White, knob / 2);
        grip.CatchesPointer = true;
        return rect.Object.Add(new Slider
        {
            Min = 0.25f, Max = 5, Value = 2, Bar = fill, Handle = handle, Target = grip, Tints = new() { Pressed = Gold },
        });
    }
}
