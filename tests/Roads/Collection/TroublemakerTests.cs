using Zumel.Tests.Soak;

namespace Zumel.Tests.Roads;

/// <summary>Some of `./soak collect`: what none of the roads to an ending earns on its way.</summary>
public sealed class TroublemakerTests : IDisposable
{
    private const int MostRuns = 2;             // who is caught too often plays once more, as anybody would

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public void He_earns_eight_achievements_and_is_paid_for_each_once()
    {
        string[] deeds = ["frozen_toilet", "jar_break", "pickle_found", "snow_sniper", "poop_hit", "water_splash", "ice_slip", "prank_variety"];
        List<string> earned = [];
        var coins = 0;
        for (var run = 0; run < MostRuns && deeds.Except(earned).Any(); run++)
        {
            using var game = new TestGame(Road.Options(seed: run) with { Folder = folder.FullName });
            AchievementSystem.Unlocked.Add(number => earned.Add(AchievementCatalog.Entries[number].id));
            new Troublemaker(deeds).Travel(game, GameDifficulty.Normal, new Referee(Assert.Fail).Look);
            coins += GameRunState.Active!.CoinsEarned;
            Assert.Equal(coins + earned.Count * RunCoins.Achievement, MainMenuSkinPreview.WalletBalance());
        }
        Assert.Superset(deeds.ToHashSet(), earned.ToHashSet());
        Assert.Distinct(earned);
    }
}
