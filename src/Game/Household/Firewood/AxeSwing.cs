namespace Zumel.Activities;

/// <summary>The axe at work. It turns about the end of its handle: up, down through the log, and back.</summary>
public class AxeSwing : Component
{
    private const float ClipSeconds = 0.9f;
    private const float ImpactSeconds = 0.45f;

    // Degrees below the level, by seconds.
    private static readonly Curve pitch = new((0, -32), (0.2f, -88), (0.33f, -100), (0.41f, -55), (ImpactSeconds, 0), (0.5f, 21), (0.62f, 19),
        (0.8f, -22), (ClipSeconds, -32));

    private Quaternion level = Quaternion.Identity;
    private float time;

    public float Speed { get; set; } = 1;
    public bool IsPlaying { get; private set; }

    /// <summary>The blade meets the log.</summary>
    public Signal Struck { get; } = new();

    protected override void Created() => level = Object.LocalRotation;

    protected override void Enabled() => Rest();

    public void Play()
    {
        time = 0;
        IsPlaying = true;
    }

    public void Rest()
    {
        time = 0;
        IsPlaying = false;
        Pose();
    }

    protected override void Frame()
    {
        if (!IsPlaying) return;
        var before = time;
        time += Time.Delta * Speed;
        Pose();
        if (before < ImpactSeconds && time >= ImpactSeconds) Struck.Call();
        if (time >= ClipSeconds) Rest();
    }

    private void Pose() => Object.LocalRotation = level * Rotation.Euler(pitch.At(time), 0, 0);
}
