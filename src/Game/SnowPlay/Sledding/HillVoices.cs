namespace Zumel.HillSledding;

/// <summary>What the children shout as they push off: one at a time, and each call in its turn.</summary>
internal sealed class HillVoices : Component
{
    public SleddingLoop loop = null!;
    public SoundClip[] calls = [];

    private int next;

    protected override void Enabled() => loop.SlideStarted.Add(Shout);
    protected override void Disabled() => loop.SlideStarted.Remove(Shout);

    private void Shout((SleddingChild Child, int Lane, double At) start)
    {
        var voice = Need<Speaker>();
        if (voice.IsPlaying || calls.Length == 0) return;
        Object.Position = start.Child.Position;
        voice.Clip = calls[next++ % calls.Length];
        voice.Play();
    }
}
