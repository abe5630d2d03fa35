namespace Zumel.Interface;

/// <summary>
/// The pause of a run: the world stands still and silent, the screen shows only this menu, and everything comes back as it was.
/// Every scene but the main menu gets one.
/// </summary>
public class PauseMenu : Component
{
    private const float ButtonGlyph = 61.6f;

    private static PauseMenu? instance;
    private static int resumedFrame = -1;

    private readonly PauseHudVisibility hudVisibility = new();
    private WinterMenuLayout.View view = null!;
    private LookSensitivity sensitivity = null!;
    private Controller? player;
    private bool paused, wasLocked;

    public static PauseMenu? Instance => instance.IfAlive;
    public static bool HasInstance => instance.Alive;
    public static bool IsPaused => instance is { Alive: true, paused: true };

    /// <summary>Also in the frame in which the pause ends: the click that closes it reaches nothing else.</summary>
    public static bool BlocksGameplayInput => IsPaused || Time.Frame == resumedFrame;
    public static Canvas? GameplayCanvas => instance.IfAlive?.view.canvas;

    public bool SettingsVisible => view.settingsPage.IsEnabled;
    public float Sensitivity => sensitivity.Value;
    public Slider SensitivitySlider => view.settings.slider;

    // A player who watches a film or was caught has no pause; one at the wheel has.
    private bool CanPause => player is { Alive: true, IsActive: true } && (!player.IsInCinematic || player.HasVehicleSeatControls);

    [AtStart]
    internal static void Install()
    {
        Scenes.Loaded.Add(EnsureMenu);
    }

    private static void EnsureMenu(Scene scene)
    {
        if (Scenes.Find<MainMenu>(inactiveToo: true) == null && !instance.Alive) scene.Create("PauseMenu").Add<PauseMenu>();
    }

    protected override void Created()
    {
        if (instance.Alive)
        {
            Object.Destroy();
            return;
        }
        instance = this;
        if (!LangController.instance.Alive) Scenes.Active.Create("Menu Localization").Add<LangController>();

        view = WinterMenuLayout.BuildPause(Object);
        StyleHudPause();
        Wire();
        ScreenShade.Install(view.safeArea);
        sensitivity = new();
        PauseGraphicsSettings.ApplySaved();
        view.settings.Refresh(sensitivity);
        Scenes.Loaded.Add(SceneChanged);
    }

    private void Wire()
    {
        view.pauseButton.Clicked.Add(OpenPauseFromButton);
        view.continueButton.Clicked.Add(Resume);
        view.settingsButton.Clicked.Add(ShowSettings);
        view.quitButton.Clicked.Add(Quit);
        view.settings.backButton.Clicked.Add(ShowMain);
        view.settings.slider.Changed.Add(SetSensitivity);
    }

    /// <summary>The button over the game is a bare glyph with a soft shadow.</summary>
    public void StyleHudPause()
    {
        var button = view.pauseButton;
        button.Rect.Size = new(88, 96);
        foreach (var graphic in button.Visual!.AllBelow<Graphic>(inactiveToo: true)) graphic.Object.IsEnabled = false;
        Glyph(Color.Black.Fade(0.32f), new(1, -1));
        button.Configure(button.Visual, [Glyph(Color.White, default)], [button]);

        GameplayHudIcon Glyph(Color color, Vector2 offset)
        {
            var icon = GameplayHudTheme.Icon(button.Visual, GameplayHudGlyph.Pause);
            GameplayHudTheme.Place(icon.Rect, new(0.5f), offset, new(ButtonGlyph));
            icon.Color = color;
            return icon;
        }
    }

    protected override void Frame()
    {
        sensitivity.Update();
        if (Controller.instance != player) Follow(Controller.instance);

        if (!CanPause)
        {
            view.pauseButton.Object.IsEnabled = false;
            if (paused) RestorePause(restoreCursor: false);
            return;
        }
        view.pauseButton.Object.IsEnabled = !paused && Time.Scale > 0;
        GameplayHudTheme.TopRow(view.hudSafe, view.pauseButton.Rect, 0);
        if (!ControllerInput.EscapePressed || !paused && Time.Scale <= 0 || !Input.Take(Key.Escape)) return;
        if (!paused) OpenPause();
        else if (SettingsVisible) ShowMain();
        else Resume();
    }

    private void Follow(Controller? now)
    {
        if (paused) RestorePause(restoreCursor: false);
        player = now;
        player?.Sensa = sensitivity.Value;
    }

    protected override void LateFrame()
    {
        if (paused) Input.IsMouseLocked = false;
    }

    public void OpenPauseFromButton() => OpenPause();

    public bool OpenPause()
    {
        if (paused || !CanPause || Time.Scale <= 0) return false;
        (paused, wasLocked) = (true, Input.IsMouseLocked);
        player!.dontMove();
        Standstill.Hold(this);
        Input.IsMouseLocked = false;

        hudVisibility.Hide(view.canvas, Object);
        view.overlay.IsEnabled = true;
        view.pauseButton.Object.IsEnabled = false;
        ShowMain();
        return true;
    }

    public void Resume() => RestorePause(restoreCursor: true);

    private void RestorePause(bool restoreCursor)
    {
        if (!paused) return;
        sensitivity.Save();
        paused = false;
        hudVisibility.Restore();
        resumedFrame = Time.Frame;
        Standstill.Release(this);
        if (restoreCursor) Input.IsMouseLocked = player.Alive ? !player.UsesTouchControls : wasLocked;
        view.overlay.IsEnabled = false;
        Ui.Selected = null;
    }

    public void ShowMain()
    {
        if (!paused) return;
        sensitivity.Save();
        Show(view.mainPage, view.continueButton);
    }

    public void ShowSettings()
    {
        if (paused) Show(view.settingsPage, view.settings.backButton);
    }

    private void Show(SceneObject page, MenuPressButton selected)
    {
        (view.mainPage.IsEnabled, view.settingsPage.IsEnabled) = (page == view.mainPage, page == view.settingsPage);
        Ui.Selected = selected;
    }

    public void SetSensitivity(float value)
    {
        sensitivity.Set(value);
        player.IfAlive?.Sensa = sensitivity.Value;
        view.settings.ShowSensitivity(sensitivity);
    }

    public void SelectQuality(int index) => view.settings.SelectQuality(index);

    public void Quit()
    {
        sensitivity.Save();
        Prefs.Save();
        RestorePause(restoreCursor: false);
        Input.IsMouseLocked = false;
        if (GameRunState.Active is { } run) run.ReturnToMenu();
        else LoadingPage.Leave("MainMenu");
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) return;
        sensitivity.Save();
        if (App.IsPhone) OpenPause();
    }

    protected override void Quitting() => sensitivity.Save();

    private void SceneChanged(Scene scene)
    {
        RestorePause(restoreCursor: false);
        player = null;
    }

    protected override void Disabled()
    {
        if (instance != this) return;
        RestorePause(restoreCursor: true);
        hudVisibility.Restore();
    }

    protected override void Destroyed()
    {
        if (instance != this) return;
        sensitivity.Save();
        Scenes.Loaded.Remove(SceneChanged);
        instance = null;
    }
}
