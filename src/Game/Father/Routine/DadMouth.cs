/*
 * Turns the loudness of the line being played into a mouth opening between 0 and 100. Tick asks
 * the voice which speaker is heard, OpeningOf measures a window of its samples against a fading
 * peak and gives a goal, and SpeechMotion.Step moves the opening towards it. Clip, peak, goal and
 * hold time carry over from tick to tick and start afresh when the clip changes.
 */
using Zumel.Cutscenes;

namespace Zumel.Leisure;

/// <summary>His lips follow the loudness of the voice that plays.</summary>
internal sealed class DadMouth(DadLeisureAI dad)
{
    private const int Ahead = 384;                              // samples read before the moment that is heard
    private const float Silence = 0.008f, QuietestPeak = 0.035f, PeakFade = 3;
    private const float SyllablesPerSecond = 7, Response = 650;

    private readonly float[] samples = new float[1024];
    private SoundClip? line;
    private float peak, goal, velocity;
    private double heldUntil;

    /// <summary>0 closed, 100 wide open.</summary>
    public float Opening { get; private set; }
    public bool IsSpeaking { get; private set; }

    public void Tick()
    {
        var voice = dad.Voice.Heard;
        IsSpeaking = voice.IsPlaying && !Sound.IsPaused;
        Opening = IsSpeaking
            ? SpeechMotion.Step(Opening, OpeningOf(voice), ref velocity, Time.RealDelta, SpeechMotion.Rate)
            : SpeechMotion.Step(Opening, 0, ref velocity, Time.Delta, Response);
    }

    private float OpeningOf(Speaker voice)
    {
        if (voice.Clip is not { } clip) return 0;
        if (clip != line) (line, peak, goal, heldUntil) = (clip, 0, 0, 0);

        // Clamped so that the window stays inside the clip; one shorter than 1024 samples is read
        // from 0.
        var from = Math.Clamp((int)(voice.Time * clip.Rate) - Ahead, 0, Math.Max(0, clip.SampleCount - samples.Length));
        var count = clip.Read(from, samples);
        var power = 0f;
        foreach (var sample in samples.AsSpan(0, count)) power += sample * sample;
        var loudness = MathF.Sqrt(power / Math.Max(1, count));

        // Measured against its own recent peak, a soft line opens the mouth as far as a loud one.
        // The floor of 0.035 keeps faint noise from counting as a peak.
        peak = MathF.Max(loudness, MathF.Max(QuietestPeak, peak * MathF.Exp(-PeakFade * Time.RealDelta)));
        if (loudness < Silence) return goal = 0;
        // Silence is tested before this, so it closes the mouth even during a hold.
        if (Time.RealNow < heldUntil) return goal;

        // Up to 32% of the peak gives 0, 57% gives 0.5, and 82% or more gives 1.
        var level = Math.Clamp((loudness / peak - 0.32f) * 2, 0, 1);
        // A fully open or closed goal is held for 0.4 / 7, about 0.057 s, while the lips are still
        // on their way there.
        if (level == 1 && Opening < 100 || level == 0 && Opening > 0) heldUntil = Time.RealNow + 0.4f / SyllablesPerSecond;
        return goal = Maths.Smooth(level) * 100;
    }
}
