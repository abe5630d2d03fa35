namespace Zumel.Cutscenes;

/// <summary>Moves a speaking mouth quickly but without jitter.</summary>
public static class SpeechMotion
{
    public const float Rate = 1000;                 // largest change per second
    private const float OpenSeconds = 0.041f;
    private const float CloseSeconds = 0.048f;
    private const float SnapDistance = 0.35f;       // this near to its goal the mouth is there
    private const float LongestStepSeconds = 1 / 30f;
    private const int SamplesBefore = 384;          // read before the moment that is heard

    /// <summary>How loud a clip is so many seconds in, over as many samples as fit into the buffer.</summary>
    public static float LoudnessAt(SoundClip clip, float seconds, Span<float> samples)
    {
        var from = Math.Clamp((int)(seconds * clip.Rate) - SamplesBefore, 0, Math.Max(0, clip.SampleCount - samples.Length));
        var count = clip.Read(from, samples);
        var power = 0f;
        foreach (var sample in samples[..count]) power += sample * sample;
        return MathF.Sqrt(power / Math.Max(1, count));
    }

    public static float Step(float value, float goal, ref float velocity, float delta, float rate)
    {
        delta = Math.Clamp(delta, 0, LongestStepSeconds);
        if (delta == 0) return value;
        var omega = 2 / (goal > value ? OpenSeconds : CloseSeconds);
        var x = omega * delta;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = value - goal;
        var held = (velocity + omega * change) * delta;
        velocity = (velocity - omega * held) * decay;
        var wanted = goal + (change + held) * decay;
        if (goal > value == wanted > goal)          // it would swing past its goal
        {
            wanted = goal;
            velocity = 0;
        }
        var most = MathF.Min(rate, Rate) * delta;
        var next = value + Math.Clamp(wanted - value, -most, most);
        if (MathF.Abs(next - goal) >= SnapDistance) return next;
        velocity = 0;
        return goal;
    }
}
