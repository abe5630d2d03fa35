namespace Zumel.Cutscenes;

/// <summary>Moves a speaking mouth quickly but without jitter.</summary>
public static class SpeechMotion
{
    public const float Rate = 1000;             // largest change per second
    private const float OpenTime = 0.041f;
    private const float CloseTime = 0.048f;
    private const float Close = 0.35f;
    private const float LongestStep = 1 / 30f;

    public static float Step(float value, float goal, ref float velocity, float delta, float rate)
    {
        delta = Math.Clamp(delta, 0, LongestStep);
        if (delta == 0) return value;
        var omega = 2 / (goal > value ? OpenTime : CloseTime);
        var x = omega * delta;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = value - goal;
        var held = (velocity + omega * (value - goal)) * delta;
        velocity = (velocity - omega * held) * decay;
        var most = MathF.Min(rate, Rate) * delta;
        var next = value + Math.Clamp(goal + (change + held) * decay - value, -most, most);
        if (MathF.Abs(next - goal) >= Close) return next;
        velocity = 0;
        return goal;
    }
}
