/*
 * Shows one page of the main menu at a time and starts a run. StartGame only leads to the
 * difficulty page; BeginGame and StartAdminMode meet in Begin, which records the run, sets
 * IsLoading and hands over to the Load steps. While IsLoading is set, neither Show nor Escape
 * changes the page. The page, settings and loading fields must be filled before the component is
 * created, since Created uses them at once.
 */
namespace Zumel.Interface;

/// <summary>Leads through the pages of the menu and begins a run.</summary>
public class MainMenu : Component
{
    public string gameScene = "Daruz";
    public UiRect safeArea = null!;
    public SceneObject mainPage = null!, settingsPage = null!, difficultyPage = null!;
    public SettingsPage settings = null!;
    public LoadingPage loading = null!;

    private LookSensitivity sensitivity = null!;

    public bool MainVisible => mainPage.IsActive;
    public bool DifficultyVisible => difficultyPage.IsEnabled;
    public bool IsLoading { get; private set; }

    protected override void Created()
    {
        Standstill.End();
        Input.IsMouseLocked = false;

        PauseGraphicsSettings.ApplySaved();
        sensitivity = new();
        settings.Refresh(sensitivity);
        ScreenShade.Install(safeArea);
        loading.Object.IsEnabled = false;
        ShowMain();
    }

    protected override void Frame()
    {
        sensitivity.Update();
        // Input.Take comes last, so Escape is used up only when it really leads back to the main
        // page.
        if (ControllerInput.EscapePressed && !IsLoading && !mainPage.IsEnabled && Input.Take(Key.Escape)) ShowMain();
    }

    // Pages

    public void StartGame() => ShowDifficulty();
    public void ShowMain() => Show(mainPage);
    public void ShowDifficulty() => Show(difficultyPage);

    public void ShowSettings() => Show(settingsPage);

    private void Show(SceneObject page)
    {
        if (IsLoading) return;
        foreach (var other in (ReadOnlySpan<SceneObject>)[mainPage, settingsPage, difficultyPage]) other.IsEnabled = other == page;
        // A button of the page just hidden must not stay selected.
        Ui.Selected = null;
    }

    public void SetSensitivity(float value)
    {
        sensitivity.Set(value);
        settings.ShowSensitivity(sensitivity);
    }

    // The start of a run

    public void BeginGame()
    {
        // A second press during the load ends here, so a run is not recorded twice.
        if (IsLoading || !DifficultyVisible) return;
        Begin(admin: false);
    }

    /// <summary>Free play: nothing to win and nothing to lose.</summary>
    public void StartAdminMode()
    {
        if (IsLoading || !MainVisible) return;
        Begin(admin: true);
    }

    private void Begin(bool admin)
    {
        GameRunContext.BeginNew(MainMenuDifficultyDropdown.Selected, admin);
        Prefs.Save();
        IsLoading = true;
        Run(Load());
    }

    private Steps Load()
    {
        mainPage.IsEnabled = settingsPage.IsEnabled = difficultyPage.IsEnabled = false;
        yield return Wait.For(loading.Load(gameScene));
        // Still here: there is no such scene, or it could not be built.
        IsLoading = false;
        loading.Object.IsEnabled = false;
        // IsLoading must be false by now, or Show would return at once and leave no page visible.
        ShowMain();
    }

    public void Quit()
    {
        sensitivity.Save();
        Prefs.Save();
        App.Quit();
    }

    protected override void FocusChanged(bool focused) { if (!focused) Prefs.Save(); }
    protected override void Destroyed() => Prefs.Save();
}
