namespace Zumel.Leisure;

/// <summary>His lips follow the loudness of the voice that plays.</summary>
internal sealed class DadMouth(DadLeisureAI dad)
{
    private const float Silence = 0.008f;               // loudness below which his mouth is shut
    private const float QuietestPeak = 0.035f;
    private const float PeakFade = 3;                           // per second
    private const float ShutBelow = 0.32f;              // share of the loudest syllable
    private const float WideFrom = 0.82f;               // share of the loudest syllable
    private const float HeldShare = 0.4f;                       // of a syllable he stays wide open, or shut
    private const float ChinUp = 7;                     // degrees, all through a line
    private const float ChinBeat = 7;                   // degrees more with a loud syllable
    private const float ChinRate = 9;                           // per second

    private readonly float[] speechSamples = new float[1024];
    private SoundClip? mouthClip;
    private Speaker? mouthVoice;
    private float speechPeak;
    private float mouthTarget;
    private float speechVelocity;
    private float chin;
    private double mouthHoldUntil;

    /// <summary>0 shut, 100 wide open.</summary>
    public float mouthValue { get; private set; }
    public bool speakingNow { get; private set; }

    public void Tick()
    {
        if (Time.Scale <= 0) return;
        var voice = dad.Voice.Heard;
        speakingNow = voice.IsPlaying;
        if (speakingNow) mouthTarget = SpeechOpening(voice);
        else ReleaseSpeech();
        var seconds = speakingNow ? Time.RealDelta : Time.Delta;
        var rate = speakingNow ? dad.speechResponse : dad.mouthResponse;
        mouthValue = SpeechMotion.Step(mouthValue, mouthTarget, ref speechVelocity, seconds, rate);
    }

    /// <summary>He talks with his whole head, or one would see little of it under that moustache.</summary>
    public void Pose()
    {
        var liftsChin = speakingNow && !dad.IsSlapping;     // eye to eye with the boy he would look over his head
        chin = Maths.Ease(chin, liftsChin ? ChinUp + ChinBeat * mouthValue / dad.mouthMaximum : 0, ChinRate);
        if (chin > 0.01f && dad.Body.Find(Bone.Head) is { } head) head.Rotation = Rotation.About(dad.Body.Right, -chin) * head.Rotation;
    }

    /// <summary>His lips let go of the line and close.</summary>
    public void ReleaseSpeech()
    {
        speakingNow = false;
        mouthVoice = null;
        mouthTarget = 0;
    }

    /// <summary>Loudness counts against the last loud syllable, so that a mutter moves his lips like a shout.</summary>
    private float SpeechOpening(Speaker source)
    {
        if (source.Clip is not { } clip) return 0;
        if (clip != mouthClip || source != mouthVoice)
        {
            mouthClip = clip;
            mouthVoice = source;
            speechPeak = 0;
            mouthHoldUntil = 0;
        }

        var loudness = SpeechMotion.LoudnessAt(clip, source.Time, speechSamples);
        speechPeak = MathF.Max(loudness, MathF.Max(QuietestPeak, speechPeak * MathF.Exp(-PeakFade * Time.RealDelta)));
        if (loudness < Silence)
        {
            mouthHoldUntil = 0;
            return 0;
        }
        if (Time.RealNow < mouthHoldUntil) return mouthTarget;

        var level = Math.Clamp((loudness / speechPeak - ShutBelow) / (WideFrom - ShutBelow), 0, 1);
        if (level == 1 && mouthTarget < dad.mouthMaximum || level == 0 && mouthTarget > 0)
            mouthHoldUntil = Time.RealNow + HeldShare / MathF.Max(1, dad.mouthSyllablesPerSecond);
        return Maths.Smooth(level) * dad.mouthMaximum;
    }
}
