namespace Zumel.Survival;

/// <summary>The pot at work: its water turns red, bubbles and steams as it cooks, and the finished soup steams on.</summary>
public class PotSimmer : Component
{
    private const float SteamPerSecond = 12;
    private const float BubblesPerSecond = 30;
    private const float SwellPerSecond = 1.5f;
    private const float FirstBoil = 0.35f;      // of the full boil, as soon as the stove burns

    private static readonly Color clear = Color.Hex("9cc8e4");
    private static readonly Color red = Color.Hex("b8323c");

    public BorschtCooking pot = null!;
    public Visual water = null!;
    public Particles steam = null!;
    public Particles bubbles = null!;
    public Speaker sound = null!;

    private float boil;                         // 0 to 1
    private float shownProgress = -1;

    protected override void Frame()
    {
        boil = Maths.Towards(boil, pot.IsCooking ? Maths.Lerp(FirstBoil, 1, pot.CookProgress) : 0, SwellPerSecond * Time.Delta);
        steam.Rate = SteamPerSecond * (pot.ShowsSoup ? 1 : boil);
        bubbles.Rate = BubblesPerSecond * boil;
        sound.Volume = boil;
        sound.IsMuted = !WindSound.IsSheltered;
        if (boil > 0 && !sound.IsPlaying) sound.Play();
        if (boil == 0 && sound.IsPlaying) sound.Stop();

        if (shownProgress == pot.CookProgress) return;
        shownProgress = pot.CookProgress;
        var color = Color.Lerp(clear, red, MathF.Sqrt(shownProgress));
        water.Own.Set("color", new Vector4(color.R, color.G, color.B, 1));
        bubbles.Tint = (color, Color.Lerp(color, Color.White, 0.5f));
    }
}
