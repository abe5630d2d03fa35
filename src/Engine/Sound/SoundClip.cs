namespace Zumel.Engine;

public class SoundClip : Asset
{
    public SoundClip(string name, float[] samples, int rate) { }
    internal static SoundClip Open(string file) => new(Path.GetFileNameWithoutExtension(file), [], 44100);
    public float Length { get; internal set; }
    public int Rate { get; internal set; }
    public int Channels { get; internal set; }
    public int SampleCount { get; internal set; }
    public int Read(int from, Span<float> samples) { return default!; }
}
