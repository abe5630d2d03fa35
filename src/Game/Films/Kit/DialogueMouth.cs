namespace Zumel.Cutscenes;

/// <summary>Turns the loudness of the line that plays into the opening of one mouth.</summary>
public sealed class DialogueMouth
{
    private const int Window = 1024;                // samples
    private const float Widest = 79;
    private const float Silence = 0.007f;           // loudness up to which the mouth is shut
    private const float FirstPeak = 0.06f;
    private const float QuietestPeak = 0.045f;
    private const float PeakFade = 2.3f;            // per second
    private const float ShutBelow = 0.13f;          // share of the loudest syllable
    private const float WideFrom = 0.88f;           // share of the loudest syllable
    private const float LongestStepSeconds = 0.0667f;

    private readonly float[] samples = new float[Window];
    private SoundClip? previous;
    private float peak;
    private float weight;
    private float velocity;

    /// <summary>Once a frame. Without a source the mouth closes.</summary>
    public float Read(Speaker? source)
    {
        if (Sound.IsPaused || Time.Scale == 0) return weight;
        var seconds = MathF.Min(Time.Delta, LongestStepSeconds);
        var goal = source.Alive ? Opening(source, seconds) : 0;
        weight = SpeechMotion.Step(weight, goal, ref velocity, seconds, SpeechMotion.Rate);
        return weight;
    }

    /// <summary>Loudness counts against the last loud syllable, so that a quiet line moves the lips like a loud one.</summary>
    private float Opening(Speaker source, float seconds)
    {
        if (source.Clip != previous) peak = FirstPeak;
        previous = source.Clip;
        if (source is not { IsPlaying: true, Clip: { } clip }) return 0;

        var loudness = Loudness(source, clip);
        peak = MathF.Max(QuietestPeak, MathF.Max(loudness, peak * MathF.Exp(-PeakFade * seconds)));
        return loudness > Silence ? Widest * Maths.Smooth(Maths.Unlerp(ShutBelow, WideFrom, loudness / peak)) : 0;
    }

    private float Loudness(Speaker source, SoundClip clip)
    {
        var from = Math.Clamp((int)(source.Time * clip.Rate) - Window / 4, 0, Math.Max(0, clip.SampleCount - Window));
        var count = clip.Read(from, samples);
        if (count < Window) count = source.Hear(samples);
        var power = 0f;
        foreach (var sample in samples.AsSpan(0, count)) power += sample * sample;
        return MathF.Sqrt(power / Window);
    }
}
