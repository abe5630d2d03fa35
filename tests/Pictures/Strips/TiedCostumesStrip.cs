namespace Zumel.Tests.Pictures;

/// <summary>Rope and tape on all that he can wear.</summary>
internal sealed class TiedCostumesStrip : Strip
{
    protected override int Columns => 4;

    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        var film = Getaways.WithTheSnowman(Game);
        Game.Seconds(3);
        foreach (var skin in Enum.GetValues<ZumelSkin>())
        {
            Prefs.Set(ZumelSkinSelection.PreferenceKey, (int)skin);
            DaruzIntro.DressActor(film.Object);
            Game.Frames(2);
            Shoot();
        }
    }
}
