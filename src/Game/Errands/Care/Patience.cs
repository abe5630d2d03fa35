namespace Zumel.Leisure;

/// <summary>How long he waits for what he has called for.</summary>
internal sealed class Patience
{
    private double began;
    private double deadline;

    public float SecondsRemaining => MathF.Max(0, -Time.Since(deadline));
    public float RemainingFraction => MathF.Min(1, SecondsRemaining / MathF.Max(1, (float)(deadline - began)));
    public bool IsOver => Time.Now >= deadline;

    public void Begin(float seconds)
    {
        began = Time.Now;
        deadline = began + seconds;
    }
}
