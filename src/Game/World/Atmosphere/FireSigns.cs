namespace Zumel.World;

/// <summary>How one can tell that a stove burns: its chimney smokes, it crackles, its slits glow, and light dances on the floor.</summary>
internal sealed class FireSigns : Component
{
    private const float CatchSeconds = 0.6f;
    private const float Volume = 0.5f;
    private const float ThroughSlits = 0.3f;    // share of the light that a shut door lets out
    private const float FireboxGlow = 0.2f;
    private const float FloorGlow = 0.6f;
    private const float FlickerRate = 7;        // changes a second

    public Func<bool> isBurning = null!;
    public Func<float> doorOpening = null!;     // 0 to 1
    public Particles smoke = null!;
    public Speaker crackle = null!;
    public SceneObject slits = null!;
    public MeshVisual onFloor = null!;
    public MeshVisual inFirebox = null!;

    private float blaze;

    protected override void Frame()
    {
        var burns = isBurning();
        slits.IsEnabled = burns;
        if (burns) smoke.Play(belowToo: false);
        else smoke.Stop(belowToo: false);
        FadeLoop(crackle, burns ? Volume : 0, Volume / CatchSeconds);
        crackle.IsMuted = !WindSound.IsSheltered;

        blaze = Maths.Towards(blaze, burns ? 1 : 0, Time.Delta / CatchSeconds);
        var light = blaze * Maths.Lerp(0.55f, 1.2f, Maths.Noise((float)Time.Now * FlickerRate, 0.5f));
        Shine(inFirebox, FireboxGlow * light);
        Shine(onFloor, FloorGlow * light * Maths.Lerp(ThroughSlits, 1, doorOpening()));
    }

    private static void Shine(MeshVisual patch, float strength)
    {
        patch.IsEnabled = strength > 0;
        patch.Materials[0].Color = Fires.Blaze.Fade(strength);
    }

    /// <summary>A silent loop is stopped: it would take a voice from other sounds.</summary>
    public static void FadeLoop(Speaker loop, float volume, float rate)
    {
        loop.Volume = Maths.Towards(loop.Volume, volume, rate * Time.Delta);
        if (loop.Volume > 0 == loop.IsPlaying) return;
        if (loop.Volume > 0) loop.Play();
        else loop.Stop();
    }
}
