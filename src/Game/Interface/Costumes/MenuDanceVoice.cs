namespace Zumel.Interface;

/// <summary>Now and then the dancer in the menu says something. The music steps back, and his lips move.</summary>
public sealed class MenuDanceVoice
{
    private const int Priority = 48;
    private const float LongestStepSeconds = 0.1f;
    private const float ShortestInterval = 3;   // seconds
    private const float ReturnSeconds = 2;      // of silence when he is seen again
    private const float DuckRate = 4;           // volume per second
    private const float RestoreRate = 1.4f;     // volume per second
    private const float Silence = 0.009f;       // loudness below which his mouth is shut
    private const float FirstPeak = 0.08f;
    private const float QuietestPeak = 0.045f;
    private const float PeakFade = 1.6f;        // per second
    private const float ShutBelow = 0.12f;      // share of the peak
    private const float WideFrom = 0.86f;       // share of the peak

    public SoundClip?[] clips = [];
    public Speaker? music;
    public float firstDelay = 5;                // seconds
    public float interval = 7;                  // seconds from the end of a line to the next
    public float volume = 0.92f;
    public float musicRatio = 0.42f;            // of its volume, while he speaks

    private readonly List<SoundClip> remaining = [];
    private readonly float[] mono = new float[1024];
    private Speaker? voice;
    private SoundClip? last;
    private Mesh? mesh;
    private int mouth = -1;
    private float wait;
    private float musicLevel;
    private float opening;                      // 0 shut, 100 wide open
    private float peak;
    private bool ducking;
    private float speechVelocity;

    public void Init(SceneObject parent)
    {
        voice = new SceneObject("Голос Вуни в меню", parent).Add(new Speaker { Space = 0, Priority = Priority });
        wait = firstDelay;
    }

    public void Tick(SkinnedVisual? face, bool visible)
    {
        if (!voice.Alive) return;
        if (!visible || !App.IsFocused || Sound.IsPaused || Time.Scale <= 0)
        {
            if (voice.IsPlaying || ducking || opening > 0) Stop(face);
            return;
        }

        var seconds = MathF.Min(Time.RealDelta, LongestStepSeconds);
        if (!voice.IsPlaying) wait -= seconds;
        if (wait <= 0 && !voice.IsPlaying) Speak(voice);
        if (music.Alive) Duck(music, voice.IsPlaying, seconds);
        var goal = voice.IsPlaying ? ReadMouth(voice, seconds) : 0;
        opening = SpeechMotion.Step(opening, goal, ref speechVelocity, seconds, SpeechMotion.Rate);
        ShowMouth(face);
    }

    public void Stop(SkinnedVisual? face)
    {
        voice.IfAlive?.Stop();
        if (ducking) music.IfAlive?.Volume = musicLevel;
        ducking = false;
        opening = 0;
        speechVelocity = 0;
        ShowMouth(face);
        wait = MathF.Max(wait, ReturnSeconds);
    }

    private void Speak(Speaker speaker)
    {
        wait = MathF.Max(interval, ShortestInterval);
        if (PickLine() is not { } line) return;
        peak = FirstPeak;
        speaker.Clip = line;
        speaker.Volume = volume;
        speaker.Play();
    }

    /// <summary>Each line once before any comes again, and none twice in a row.</summary>
    private SoundClip? PickLine()
    {
        if (remaining.Count == 0) remaining.AddRange(clips.OfType<SoundClip>().Distinct());
        if (remaining.Count == 0) return null;
        var index = Dice.Game.Range(0, remaining.Count);
        if (remaining[index] == last) index = (index + 1) % remaining.Count;
        last = remaining[index];
        remaining.RemoveAt(index);
        return last;
    }

    private void Duck(Speaker tune, bool speaks, float seconds)
    {
        if (speaks)
        {
            if (!ducking) musicLevel = tune.Volume;
            ducking = true;
            tune.Volume = Maths.Towards(tune.Volume, musicLevel * musicRatio, DuckRate * seconds);
        }
        else if (ducking)
        {
            tune.Volume = Maths.Towards(tune.Volume, musicLevel, RestoreRate * seconds);
            ducking = tune.Volume != musicLevel;
        }
    }

    private float ReadMouth(Speaker speaker, float seconds)
    {
        var loudness = SpeechMotion.LoudnessAt(speaker.Clip!, speaker.Time, mono);
        peak = MathF.Max(loudness, MathF.Max(QuietestPeak, peak * MathF.Exp(-PeakFade * seconds)));
        return loudness < Silence ? 0 : 100 * Maths.Smooth(Math.Clamp((loudness / peak - ShutBelow) / (WideFrom - ShutBelow), 0, 1));
    }

    private void ShowMouth(SkinnedVisual? face)
    {
        if (face?.Mesh == null) return;
        if (face.Mesh != mesh)
        {
            mesh = face.Mesh;
            mouth = Array.FindIndex(mesh.Morphs, shape => shape.Name.EndsWith("MouthOpen", StringComparison.OrdinalIgnoreCase));
        }
        face.SetMorph(mouth, opening);
    }
}
