namespace Zumel.Engine;

public class Motion : Component
{
    public MotionGraph? Graph { get; set; } = default!;
    public float Speed { get; set; } = 1;
    public bool Has(string state) { return default!; }
    public void Play(string state, float progress = 0) { }
    public void FadeTo(string state, float seconds = 0.15f, float start = 0) { }
    public string State { get; internal set; } = default!;
    public string? NextState { get; internal set; } = default!;
    public float Progress { get; internal set; }
    public float NextProgress { get; internal set; }
    public void Set(string value, float number) { }
    public void Set(string value, bool on) { }
    public float Get(string value) { return default!; }
    public void Fire(string trigger) { }
    public void ResetTriggers() { }
    public void CopyFrom(Motion other) { }
    public void Apply() { }
    public Signal<string> Marked { get; internal set; } = new();
}
