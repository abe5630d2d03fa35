namespace Zumel.Engine;

/// <summary>A place that sounds come from.</summary>
public class Speaker : Component
{
    private const float SpeedOfSound = 343;

    [Copied] public SoundClip? Clip { get; set; }
    [Copied] public bool PlaysAtStart { get; set; }
    [Copied] public bool Loops { get; set; }
    [Copied] public bool IsMuted { get; set; }
    [Copied] public bool IgnoresPause { get; set; }
    [Copied] public float Volume { get; set; } = 1;
    [Copied] public float Pitch { get; set; } = 1;

    /// <summary>Low numbers keep their voice when there are too many.</summary>
    [Copied] public int Priority { get; set; } = 128;
    [Copied] public SoundGroup? Group { get; set; }

    /// <summary>1: from its place; 0: the same everywhere.</summary>
    [Copied] public float Space { get; set; } = 1;
    [Copied] public float Near { get; set; } = 1;
    [Copied] public float Far { get; set; } = 20;

    /// <summary>Hertz above which it is dampened; 0: not at all.</summary>
    [Copied] public float LowPass { get; set; }
    [Copied] public float Doppler { get; set; }

    /// <summary>The volume by metres; without it, it falls straight from near to far.</summary>
    [Copied] public Curve? Falloff { get; set; }

    private Voice? main;
    private float lastDistance = -1;

    /// <summary>Also while all sound is paused.</summary>
    public bool IsPlaying => SoundService.Has(this);

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => main is { IsOver: false } ? (float)main.At : 0;
        set { if (main is { IsOver: false }) SoundService.Seek(main, value); }
    }

    internal override void Attach() { if (PlaysAtStart) Play(); }
    internal override void Detach() => Stop();

    public void Play()
    {
        if (main != null) main.IsOver = true;
        main = Start(Clip, 1, true);
    }

    /// <summary>Whatever else plays goes on.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1) => Start(clip, volume, false);

    /// <summary>The same, each time a little higher or lower, by up to this share: what repeats itself to the letter sounds like a machine.</summary>
    public void PlayVaried(SoundClip? clip, float volume, float pitchSpread)
    {
        Pitch = Dice.Game.Range(1 - pitchSpread, 1 + pitchSpread);
        PlayOnce(clip, volume);
    }

    private Voice? Start(SoundClip? clip, float volume, bool isMain)
    {
        if (clip == null || !Object.IsActive || !IsEnabled) return null;
        var voice = new Voice(this, clip, volume, isMain);
        SoundService.Add(voice);
        return voice;
    }

    public void Stop() => SoundService.Stop(this);
    public void Pause() => SoundService.Hold(this, true);
    public void Resume() => SoundService.Hold(this, false);

    /// <summary>The newest samples it gave out, and how many there are.</summary>
    public int Hear(Span<float> last)
    {
        if (main is not { IsOver: false } || IsMuted) return 0;
        var end = (int)(main.At * main.Clip.Rate);
        var from = Math.Max(end - last.Length, 0);
        var found = main.Clip.Read(from, last[..(end - from)]);
        for (var i = 0; i < found; i++) last[i] *= Volume;
        return found;
    }

    /// <summary>How loud it arrives at this distance.</summary>
    internal float VolumeAt(float metres)
    {
        if (IsMuted) return 0;
        var share = Falloff?.At(metres) ?? 1 - Maths.Unlerp(Near, Math.Max(Far, Near + 0.01f), metres);
        return Volume * (Group?.Volume ?? 1) * Maths.Lerp(1, share, Space);
    }

    /// <summary>Higher while it comes nearer.</summary>
    internal float PitchAt(float metres, float seconds)
    {
        var speed = lastDistance < 0 || seconds <= 0 ? 0 : (metres - lastDistance) / seconds;
        lastDistance = metres;
        return Doppler == 0 ? Pitch : Pitch * SpeedOfSound / (SpeedOfSound + Math.Clamp(speed * Doppler, -150, 150));
    }
}
