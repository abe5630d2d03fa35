namespace Zumel.Tests.Pictures;

/// <summary>The father at the rack in the hall: into his coat, or out of it.</summary>
internal sealed class DressingStrip(DadOutfit next) : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Dad.Wardrobe.SetOutfit(next == DadOutfit.Winter ? DadOutfit.House : DadOutfit.Winter);
        Dad.CleanupActivity();
        Dad.StartActivityFlow(Dad.Wardrobe.ChangeAtWardrobe(house: true, next, 100), DadBusy.Home);
        Watch(new(-3.9f, 3, -19.4f), new(-6, 2.45f, -16.4f), 62);
        float[] shares = next == DadOutfit.Winter ? [0.02f, 0.3f, 0.42f, 0.5f, 0.6f, 0.69f] : [0.45f, 0.7f, 0.76f, 0.82f, 0.88f, 0.97f];
        foreach (var share in shares) ShootAt("ChangeClothes", share);
    }
}
