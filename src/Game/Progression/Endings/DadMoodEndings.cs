namespace Zumel.Progression;

/// <summary>
/// Watches for the two endings of the father's mood and switches on the film of the one that is reached. Before the boy is thrown out he
/// sees the mood fall to the bottom: whatever was the last straw, he is to know why.
/// </summary>
[Order(FrameOrder.MoodEndings)]
public sealed class DadMoodEndings : Component
{
    public DadMoodDirector? director;
    public DadMoodHUD? panel;               // where there is none, nothing has to be seen
    public SceneObject? expulsionEnding;
    public SceneObject? bestMoodEnding;     // both are off until their ending is reached

    private bool activated;

    public bool Activated => activated;

    protected override void Created() => director ??= Get<DadMoodDirector>();

    protected override void Enabled()
    {
        director ??= Get<DadMoodDirector>();
        director?.Changed.Add(OnMoodChanged);
    }

    protected override void Disabled() => director?.Changed.Remove(OnMoodChanged);

    private void OnMoodChanged((MoodEventKind, float) change) => CheckEndings();
    protected override void Frame() => CheckEndings();

    public void CheckEndings()
    {
        if (activated || !director.Alive) return;
        if (director.Ending == MoodEndingKind.BestMood) ActivateBestMoodEnding();
        else if (director.Ending == MoodEndingKind.Expelled) ActivateExpulsionEnding();
        else if (director.Get<DadMoodState>() == null) return;
        else if (director.MeetsEndingConditions(MoodEndingKind.Expelled))
        {
            if (panel is not { Alive: true, HasToldMood: false }) ActivateExpulsionEnding();
        }
        else if (director.MeetsEndingConditions(MoodEndingKind.BestMood)) ActivateBestMoodEnding();
    }

    public void ActivateExpulsionEnding() => Activate(MoodEndingKind.Expelled, expulsionEnding);
    public void ActivateBestMoodEnding() => Activate(MoodEndingKind.BestMood, bestMoodEnding);

    public bool Activate(MoodEndingKind kind, SceneObject? target)
    {
        if (activated || !IsActive || !director.Alive || !IsCommitted(kind)) return false;
        activated = true;
        if (GameRunState.Active is { } run && HasAuthoredPresentation(target)) run.BeginEndingCutscene();
        if (target.Alive) target.IsEnabled = true;
        return true;
    }

    private bool IsCommitted(MoodEndingKind kind)
    {
        if (director!.Ending != kind) return director.TryCommitEnding(kind);
        return GameRunState.Active is not { } run || run.MoodEnding == kind
            || run.MoodEnding == MoodEndingKind.None && run.TryCompleteMoodEnding(kind);
    }

    /// <summary>Whether there is a film to wait for: something below the target that acts, moves or films.</summary>
    public static bool HasAuthoredPresentation(SceneObject? target)
    {
        if (!target.Alive) return false;
        foreach (var component in target.AllBelow<Component>(inactiveToo: true))
            if (component.IsEnabled && component is not DadMoodEndings && IsOpenUpTo(component.Object, target)
                && (component is Camera or Motion || component.GetType().Assembly == typeof(DadMoodEndings).Assembly)) return true;
        return false;
    }

    private static bool IsOpenUpTo(SceneObject at, SceneObject target)
    {
        for (; at != target; at = at.Parent!)
            if (!at.IsEnabled) return false;
        return true;
    }
}
