namespace Zumel.Engine;

public class SoundGroup : Asset
{
    public float Volume { get; set; } = 1;
}
