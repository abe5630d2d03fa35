using Zumel.Tests.Soak;

namespace Zumel.Tests.Roads;

/// <summary>Each ending has a class of its own, so that they are played at the same time, and each is played in another language.</summary>
public abstract class RoadTests
{
    private protected static void Reach<T>(string language, bool byTouch = false) where T : Road, new()
    {
        var road = new T();
        using var game = new TestGame(Road.Options(seed: 0, language) with { Touch = byTouch });
        var result = road.Travel(game, GameDifficulty.Normal, new Referee(Assert.Fail).Look);
        Assert.Equal(road.Ending, result?.Ending);
        Assert.True(Earned.Has(AchievementCatalog.Entries[EndingCatalog.AchievementIndex(road.Ending)].id));
    }
}
