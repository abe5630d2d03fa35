namespace Zumel.Tests.Pictures;

/// <summary>The father from head to foot in his three outfits, from the front and from behind.</summary>
internal sealed class OutfitsStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-10.5f, 0, 5));
        Dad.CancelActivityFlow();
        Dad.Object.Rotation = Rotation.Euler(0, 20, 0);
        foreach (var ahead in (float[])[3.7f, -3.7f])
            foreach (var outfit in Enum.GetValues<DadOutfit>())
            {
                Dad.Wardrobe.SetOutfit(outfit);
                WatchFather(ahead, aside: -1.6f);
                Game.Seconds(0.5f);
                Shoot();
            }
    }
}
