namespace Zumel.Engine;

public class Speaker : Component
{
    public SoundClip? Clip { get; set; } = default!;
    public bool PlaysAtStart { get; set; }
    public bool Loops { get; set; }
    public bool IsMuted { get; set; }
    public bool IgnoresPause { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public int Priority { get; set; } = 128;
    public SoundGroup? Group { get; set; } = default!;
    public float Space { get; set; } = 1;
    public float Near { get; set; } = 1;
    public float Far { get; set; } = 20;
    public float LowPass { get; set; }
    public float Doppler { get; set; }
    public Curve? Falloff { get; set; } = default!;
    public void Play() { }
    public void PlayOnce(SoundClip? clip, float volume = 1) { }
    public void Stop() { }
    public void Pause() { }
    public void Resume() { }
    public bool IsPlaying { get; internal set; }
    public float Time { get; set; }
    public int Hear(Span<float> last) { return default!; }
}
