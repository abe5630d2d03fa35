namespace Zumel.Winter;

/// <summary>What one hears and sees where the shovel meets snow.</summary>
internal sealed class ShovelHitEffect(DaruzSnow snow)
{
    private const int LeastPuffs = 180;
    private const int MostPuffs = 1400;
    private const int GatePuffs = 60;
    private const int EachLarge = 5;            // one puff in so many
    private const float Above = 0.04f;          // m above the snow
    private const float Scatter = 0.65f;    // m from where the shovel hit
    private const float Weight = 1.4f;          // of gravity
    private const float FastestSpin = 220;      // degrees a second
    private const float PitchSpread = 0.06f;    // no two strokes are alike

    private static readonly Vector2 large = new(0.22f, 0.38f);  // m, from and to
    private static readonly Vector2 small = new(0.07f, 0.16f);      // m, from and to
    private static readonly Vector2 life = new(0.65f, 1.35f);       // s
    private static readonly Vector2 rise = new(0.6f, 1.2f);         // up for each metre aside at most
    private static readonly Color ofSnow = new(0.9f, 0.96f, 1);
    private static readonly Color ofIce = new(0.55f, 0.78f, 0.9f);

    private Speaker? automaticHitSource;

    public void SetUp()
    {
        if (snow.shovelPuff is { Alive: true } puff)
        {
            puff.InWorld = true;
            puff.Max = MostPuffs;
            puff.Gravity = Weight;
        }
    }

    public void PuffOnPath(Vector3 at, bool isIce)
    {
        if (snow.shovelPuff is not { Alive: true } puff) return;
        puff.Object.IsEnabled = true;
        puff.IsHidden = false;
        puff.Object.Position = at + Vector3.Up * Above;
        puff.Ground = at.Y;
        var dice = Dice.Game;
        var count = Math.Max(snow.snowBurstCount, LeastPuffs);
        for (var i = 0; i < count; i++)
        {
            var aside = dice.InDisc();
            puff.Emit(new Particle
            {
                Position = puff.Object.Position + new Vector3(dice.Range(-Scatter, Scatter), 0, dice.Range(-Scatter, Scatter)),
                Velocity = new Vector3(aside.X, Between(rise), aside.Y).Normalized * Between(snow.burstSpeed),
                Size = Between(i % EachLarge == 0 ? large : small),
                Life = Between(life),
                Color = isIce ? ofIce : ofSnow,
                Angle = dice.Range(-180f, 180f),
                Spin = dice.Range(-FastestSpin, FastestSpin),
            });
        }
    }

    private static float Between(Vector2 range) => Dice.Game.Range(range.X, range.Y);

    public void PuffAtGate(Vector3 at)
    {
        if (snow.shovelPuff is not { Alive: true } puff) return;
        puff.Object.IsEnabled = true;
        puff.Object.Position = at;
        puff.Emit(GatePuffs);
    }

    public void Clear() => snow.shovelPuff.IfAlive?.Stop(clear: true);

    public void PlaySnowHit(Vector3 at, bool isIce)
    {
        if (snow.snowHitClip == null) return;
        var clip = Dice.Game.Pick(isIce ? snow.iceHitClips : [snow.snowHitClip, .. snow.otherSnowHitClips]);
        (snow.snowHitAudioSource.IfAlive ?? SpeakerAt(at)).PlayVaried(clip, snow.snowHitVolume, PitchSpread);
    }

    private Speaker SpeakerAt(Vector3 at)
    {
        if (!automaticHitSource.Alive)
            automaticHitSource = new SceneObject("Shovel snow impact audio", snow.Object).Add(new Speaker { Space = 1, Near = 1, Far = 15 });
        automaticHitSource.Object.Position = at;
        return automaticHitSource;
    }
}
