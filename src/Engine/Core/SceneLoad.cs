namespace Zumel.Engine;

/// <summary>A scene that is being built while the old one goes on.</summary>
public sealed class SceneLoad
{
    private const float BuildShare = 0.7f;      // of the progress; the rest is making ready to draw

    private readonly IEnumerator<float> steps;

    internal SceneLoad(string name, Func<Scene, IEnumerable<float>> build)
    {
        Scene = new(name, isOpen: false);
        steps = Steps(build).GetEnumerator();
    }

    /// <summary>1 when everything is built and only the switch is left.</summary>
    public float Progress { get; private set; }

    /// <summary>The new scene has taken over.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>It could not be built; the old scene stays.</summary>
    public bool HasFailed { get; internal set; }

    public bool MaySwitch { get; set; } = true;

    internal Scene Scene { get; }
    internal bool IsBuilt { get; private set; }

    /// <summary>Builds the next piece.</summary>
    internal void Advance()
    {
        if (steps.MoveNext())
        {
            Progress = Math.Clamp(steps.Current, Progress, 0.99f);
            return;
        }
        steps.Dispose();
        IsBuilt = true;
        Progress = 1;
    }

    private IEnumerable<float> Steps(Func<Scene, IEnumerable<float>> build)
    {
        foreach (var progress in build(Scene)) yield return progress * BuildShare;
        foreach (var progress in GameLoop.Warm(Scene)) yield return BuildShare + progress * (1 - BuildShare);
    }
}
