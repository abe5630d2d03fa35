namespace Zumel.Engine;

/// <summary>Speakers that are turned up and down together: music, voices, effects.</summary>
public class SoundGroup : Asset
{
    public float Volume { get; set; } = 1;
}
