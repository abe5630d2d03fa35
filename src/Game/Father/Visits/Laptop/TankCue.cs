namespace Zumel.Leisure;

/// <summary>Something that happens in the tank game, and what he says to it.</summary>
public class TankCue
{
    public SoundClip? sound;
    public Texture? scene;                      // what the screen shows of it
    public DadPhraseBank replies = new();
}
