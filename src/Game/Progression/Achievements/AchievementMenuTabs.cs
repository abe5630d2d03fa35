namespace Zumel.Progression;

/// <summary>The two tabs over the achievements and the endings.</summary>
public class AchievementMenuTabs : Component
{
    public SceneObject? achievementsPage;
    public SceneObject? endingsPage;
    public Button? achievementsButton;
    public Button? endingsButton;
    public SceneObject? achievementsFrame;
    public SceneObject? endingsFrame;

    protected override void Enabled() => ShowAchievements();

    public void ShowAchievements() => SetPage(endings: false);
    public void ShowEndings() => SetPage(endings: true);

    public void SetPage(bool endings)
    {
        achievementsPage?.IsEnabled = !endings;
        achievementsFrame?.IsEnabled = !endings;
        endingsPage?.IsEnabled = endings;
        endingsFrame?.IsEnabled = endings;
        achievementsButton?.Get<MainMenuChoiceVisual>()?.SetSelected(!endings);
        endingsButton?.Get<MainMenuChoiceVisual>()?.SetSelected(endings);
    }
}
