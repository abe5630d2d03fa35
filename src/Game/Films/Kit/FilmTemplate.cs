namespace Zumel.Cutscenes;

/// <summary>
/// An action that can be shown at any of its moments. Switched on by itself, it plays on its own clock and stops that of the run.
/// A film takes a <see cref="Copy"/> and calls <see cref="Evaluate"/>.
/// </summary>
public abstract class FilmTemplate : Component
{
    public bool playOnEnable = true;
    public bool automaticClock = true;
    public Signal onFinished = new();

    public float Elapsed { get; set; }
    public bool Playing { get; set; }
    public abstract float Duration { get; }
    public abstract bool Ready { get; }

    public abstract void Evaluate(float time);

    /// <summary>In the same place and without a clock. It is still switched off.</summary>
    public static T Copy<T>(T template, SceneObject parent) where T : FilmTemplate
    {
        var copy = template.Object.Clone(parent).Need<T>();
        copy.playOnEnable = false;
        copy.automaticClock = false;
        copy.Object.Place(template.Object.Position, template.Object.Rotation);
        foreach (var camera in copy.AllBelow<Camera>(inactiveToo: true)) camera.IsEnabled = false;
        return copy;
    }

    protected override void Enabled()
    {
        if (playOnEnable) Play();
    }

    protected override void Disabled() => Playing = false;

    protected override void Frame()
    {
        if (automaticClock) Advance(Time.Delta);
    }

    public virtual void Play()
    {
        if (!Ready) return;
        GameRunState.Active?.BeginEndingCutscene();
        Rewind();
        Playing = true;
    }

    public virtual void Pause() => Playing = false;

    public virtual void Resume()
    {
        if (Ready && Elapsed < Duration) Playing = true;
    }

    public virtual void Rewind()
    {
        Pause();
        Elapsed = 0;
        Evaluate(0);
    }

    public void Advance(float deltaTime)
    {
        if (!Playing) return;
        Elapsed = MathF.Min(Elapsed + MathF.Max(deltaTime, 0), Duration);
        Evaluate(Elapsed);
        Advanced();
        if (Elapsed < Duration) return;
        Playing = false;
        onFinished.Call();
    }

    /// <summary>After each step of its own clock: for what happens once, as sounds do.</summary>
    protected virtual void Advanced() { }
}
