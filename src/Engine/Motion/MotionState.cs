namespace Zumel.Engine;

public class MotionState
{
    public string Name { get; set; } = "";
    public MotionClip? Clip { get; set; } = default!;
    public float Speed { get; set; } = 1;
    public float FadeIn { get; set; } = 0.2f;
    public string? BlendBy { get; set; } = default!;
    public (float At, MotionClip Clip)[]? Blend { get; set; } = default!;
    public string? SpeedBy { get; set; } = default!;
    public string? TimeBy { get; set; } = default!;
}
