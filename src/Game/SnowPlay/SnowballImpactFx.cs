namespace Zumel.Snowballs;

/// <summary>The burst a snowball leaves.</summary>
public class SnowballImpactFx : Component
{
    public float lifetime = 1.5f;

    public static int ActiveCount { get; private set; }
    public void PlaySound(SoundClip? clip, float volume) { }
}
