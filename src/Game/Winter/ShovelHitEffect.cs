namespace Zumel.Winter;

/// <summary>What one hears and sees where the shovel meets snow.</summary>
internal sealed class ShovelHitEffect(DaruzSnow snow)
{
    private const int LeastPuffs = 180, MostPuffs = 1400, GatePuffs = 60;

    private Speaker? automaticHitSource;

    public void SetUp()
    {
        if (snow.shovelPuff is { Alive: true } puff) (puff.InWorld, puff.Max, puff.Gravity) = (true, MostPuffs, 1.4f);
    }

    public void PuffOnPath(Vector3 at, bool isIce)
    {
        if (snow.shovelPuff is not { Alive: true } puff) return;
        puff.Object.IsEnabled = true;
        puff.IsHidden = false;
        puff.Object.Position = at + Vector3.Up * 0.04f;
        var (dice, count) = (Dice.Game, Math.Max(snow.snowBurstCount, LeastPuffs));
        for (var i = 0; i < count; i++)
        {
            var aside = dice.InDisc();
            puff.Emit(new Particle
            {
                Position = puff.Object.Position + new Vector3(dice.Range(-0.65f, 0.65f), 0, dice.Range(-0.65f, 0.65f)),
                Velocity = new Vector3(aside.X, dice.Range(0.6f, 1.2f), aside.Y).Normalized * dice.Range(snow.burstSpeed.X, snow.burstSpeed.Y),
                Size = i % 5 == 0 ? dice.Range(0.22f, 0.38f) : dice.Range(0.07f, 0.16f),
                Life = dice.Range(0.65f, 1.35f),
                Color = isIce ? new(0.55f, 0.78f, 0.9f) : new(0.9f, 0.96f, 1),
                Angle = dice.Range(-180f, 180f),
                Spin = dice.Range(-220f, 220f),
            });
        }
    }

    public void PuffAtGate(Vector3 at)
    {
        if (snow.shovelPuff is not { Alive: true } puff) return;
        puff.Object.IsEnabled = true;
        puff.Object.Position = at;
        puff.Emit(GatePuffs);
    }

    public void Clear() => snow.shovelPuff.IfAlive?.Stop(clear: true);

    public void PlaySnowHit(Vector3 at)
    {
        if (snow.snowHitClip != null) (snow.snowHitAudioSource.IfAlive ?? SpeakerAt(at)).PlayOnce(snow.snowHitClip, snow.snowHitVolume);
    }

    private Speaker SpeakerAt(Vector3 at)
    {
        if (!automaticHitSource.Alive)
            automaticHitSource = new SceneObject("Shovel snow impact audio", snow.Object).Add(new Speaker { Space = 1, Near = 1, Far = 15 });
        automaticHitSource.Object.Position = at;
        return automaticHitSource;
    }
}
