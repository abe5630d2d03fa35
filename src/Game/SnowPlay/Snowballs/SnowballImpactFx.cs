namespace Zumel.Snowballs;

/// <summary>The burst a snowball leaves: it goes when its sound has ended.</summary>
public class SnowballImpactFx : Component
{
    public float lifetime = 1.5f;

    private static int active;
    private Speaker? sound;

    public static int ActiveCount => active;

    protected override void Created() => sound = Get<Speaker>();

    protected override void Enabled()
    {
        active++;
        if (Scenes.Find<DaruzSnow>() is { } snow)
            foreach (var dust in Object.AllBelow<Particles>()) dust.Ground = snow.TopAt(Object.Position);
        Run(Fade());
    }

    protected override void Disabled() => active--;

    private Steps Fade()
    {
        yield return Wait.Seconds(lifetime);
        while (sound is { Alive: true, IsPlaying: true }) yield return Wait.Frame;
        Object.Destroy();
    }

    public void PlaySound(SoundClip? clip, float volume)
    {
        if (!sound.Alive) return;
        sound.Stop();
        sound.Clip = clip;
        sound.Volume = Math.Clamp(volume, 0, 1);
        if (clip != null) sound.Play();
    }
}
