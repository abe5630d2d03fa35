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
        Watch(new(-2.6f, 3, -19.2f), new(-5.9f, 2.4f, -16.4f), 56);
        foreach (var share in (float[])[0.15f, 0.34f, 0.48f, 0.62f, 0.7f, 0.86f]) ShootAt("ChangeClothes", share);
    }
}
