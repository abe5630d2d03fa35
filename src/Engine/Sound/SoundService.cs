namespace Zumel.Engine;

/// <summary>Plays what the speakers say to the ear. Of too many sounds the most important and loudest are heard.</summary>
internal sealed class SoundService : Service
{
    private const float Silence = 0.001f;

    private static readonly List<Voice> voices = [];
    private static readonly Comparison<Voice> byWeight = (a, b) =>
        a.Speaker.Priority != b.Speaker.Priority ? a.Speaker.Priority - b.Speaker.Priority : b.Loudness.CompareTo(a.Loudness);

    /// <summary>Whatever plays or is held, also what is too faint to be heard.</summary>
    public static IReadOnlyList<Voice> Voices => voices;

    public static void Add(Voice voice)
    {
        voices.Add(voice);
        var isHeardEverywhere = voice.Speaker.Space == 0;
        if (isHeardEverywhere && SoundDevice.IsOpen) voice.Clip.UnpackAhead();
    }

    public static bool Has(Speaker speaker)
    {
        foreach (var voice in voices) if (voice.Speaker == speaker && !voice.IsOver && !voice.IsHeld) return true;
        return false;
    }

    public static void Stop(Speaker speaker)
    {
        foreach (var voice in voices) if (voice.Speaker == speaker) voice.IsOver = true;
    }

    public static void Hold(Speaker speaker, bool hold)
    {
        foreach (var voice in voices) if (voice.Speaker == speaker) voice.IsHeld = hold;
    }

    public static void Seek(Voice voice, float time)
    {
        voice.At = Math.Clamp(time, 0, voice.Clip.Length);
        Release(voice);                     // it starts anew from there
    }

    public override void Start(GameOptions options)
    {
        Sound.IsPaused = false;
        Sound.Volume = 1;
        if (options.Draws) SoundDevice.Open(GameLoop.IsDriven);
    }

    public override void EndFrame()
    {
        var seconds = Time.RealDelta;
        foreach (var voice in voices) voice.Listen(seconds);
        if (SoundDevice.IsOpen) PlayLoudest();
        SoundDevice.Render(seconds);

        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (!voice.IsSilenced) voice.Advance(seconds);
            if (!voice.IsOver) continue;
            Release(voice, ringsOut: true);     // what was stopped has lost its source above
            voices.RemoveAt(i);
        }
    }

    public override void Stop()
    {
        voices.Clear();
        SoundDevice.Close();
        Sound.IsPaused = false;
        Sound.Volume = 1;
    }

    private static void PlayLoudest()
    {
        voices.Sort(byWeight);
        var left = SoundDevice.Sources;
        foreach (var voice in voices)       // room first
            if (voice.IsOver || voice.Loudness < Silence || --left < 0) Release(voice);
        left = SoundDevice.Sources;
        foreach (var voice in voices)
            if (!voice.IsOver && voice.Loudness >= Silence && --left >= 0) Play(voice);
    }

    private static void Play(Voice voice)
    {
        if (voice.Source == null)
        {
            if (voice.IsSilenced) return;
            voice.Source = SoundDevice.Free.Dequeue();
            voice.Source.Begin(voice);
        }
        voice.Source.Play(voice);
    }

    private static void Release(Voice voice, bool ringsOut = false)
    {
        if (voice.Source is not { } source) return;
        if (ringsOut) source.RingOut();
        else source.Stop();
        SoundDevice.Free.Enqueue(source);
        voice.Source = null;
    }
}
