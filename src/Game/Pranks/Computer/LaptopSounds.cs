namespace Zumel.Pranks;

/// <summary>What the laptop answers to the boy's fingers.</summary>
internal sealed class LaptopSounds(Speaker speaker)
{
    private static readonly string[] keys = ["key_1", "key_2", "key_3", "key_4"];

    private int pressed;

    public void Key() => Play(keys[pressed++ % keys.Length]);
    public void Welcome() => Play("welcome");
    public void Wrong() => Play("wrong");
    public void Done() => Play("done");

    private void Play(string name) => speaker.PlayOnce(Resources.Load<SoundClip>("sounds/laptop/" + name));
}
