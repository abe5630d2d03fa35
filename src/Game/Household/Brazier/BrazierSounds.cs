namespace Zumel.Activities;

/// <summary>The brazier crackles, the meat sizzles ever louder, and water on the embers hisses.</summary>
internal sealed class BrazierSounds : Component
{
    private const float FireVolume = 0.85f;
    private const float FadeRate = 1.5f;        // of full volume, a second

    public BrazierCooking brazier = null!;
    public Speaker fire = null!;
    public Speaker sizzle = null!;
    public SoundClip? hiss;

    private bool wasBurning;

    protected override void Frame()
    {
        var burns = brazier is { IsActive: true, IsBurning: true };
        if (wasBurning && brazier.HasCookedSkewers) Sound.PlayAt(hiss, brazier.PourPoint);
        wasBurning = burns;
        FireSigns.FadeLoop(fire, burns ? FireVolume : 0, FadeRate);
        FireSigns.FadeLoop(sizzle, !burns ? 0 : brazier.CanExtinguish ? 1 : Maths.Lerp(0.2f, 0.6f, brazier.Progress), FadeRate);
    }
}
