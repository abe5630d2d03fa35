namespace Zumel.Interface;

public static partial class WinterMenuLayout
{
    private const int PauseOrder = 32700;

    /// <summary>The parts of a pause that others need.</summary>
    public sealed class View
    {
        public required Canvas canvas;
        public required UiRect safeArea, hudSafe;
        public required SceneObject overlay, mainPage, settingsPage;
        public required MenuPressButton pauseButton, continueButton, settingsButton, quitButton;
        public required SettingsPage settings;
    }

    /// <summary>The dimmed screen of a pause with its two pages, and the button that opens it.</summary>
    public static View BuildPause(SceneObject owner)
    {
        var canvas = Ui.Create<Canvas>(owner, "Pause Canvas");
        canvas.Order = PauseOrder;
        var overlay = Rect("Pause Overlay", canvas).Fill();
        overlay.Object.Add(new Picture { Color = new(0.015f, 0.02f, 0.03f, 0.86f) });
        var safe = Rect("Safe Area", overlay).Fill();
        safe.Object.Add<GameplayHudSafeArea>();

        var page = Center("Pause Page", safe, 500);
        var title = Label("Title", page, "Пауза", 0, 34, 422, 80, 52, WoodenButton.Cream, Align.Center);
        (title.IsBold, title.Shadow) = (true, new(0, -2));
        var resume = Choose("Continue", "Продолжить", WinterIcon.Play, 0);
        var change = Choose("Settings", "Настройки", WinterIcon.Settings, 1);
        var quit = Choose("Quit", "Выйти", WinterIcon.Exit, 2);

        var settings = Rect("Settings Page", safe).Fill();
        var hud = Rect("HUD safe area", canvas).Fill();
        hud.Object.Add<GameplayHudSafeArea>();
        var view = new View
        {
            canvas = canvas, safeArea = safe, hudSafe = hud, overlay = overlay.Object, mainPage = page.Object, settingsPage = settings.Object,
            pauseButton = Button("Open Pause", hud, "Пауза", 0, 0, 130, 56, WinterIcon.Pause),
            continueButton = resume, settingsButton = change, quitButton = quit, settings = new(settings, hasLanguage: false),
        };
        overlay.Object.IsEnabled = view.settingsPage.IsEnabled = view.pauseButton.Object.IsEnabled = false;
        return view;

        MenuPressButton Choose(string name, string text, WinterIcon icon, int place)
        {
            var button = Button(name, page, text, 0, 150 + 112 * place, 422, 92, icon);
            WoodenButton.Dress(button, 36, seed: 20 + place, snow: 8);
            button.UseExactBounds();
            return button;
        }
    }

    public static Slider SensitivitySlider(UiRect parent, float width, float height)
    {
        const float thickness = 8, knob = 38;
        var rect = Rect("Sensitivity Slider", parent);
        rect.Size = new(width, height);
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
