using Zumel.Tests.Soak;

namespace Zumel.Tests.Roads;

/// <summary>Some of `./soak collect`: what none of the roads to an ending earns on its way.</summary>
public sealed class TroublemakerTests
{
    [Fact]
    public void In_one_run_he_earns_eight_achievements_and_is_paid_for_each_once()
    {
        string[] deeds = ["frozen_toilet", "jar_break", "pickle_found", "snow_sniper", "poop_hit", "water_splash", "ice_slip", "prank_variety"];
        var boy = new Troublemaker(deeds);
        using var game = new TestGame(Road.Options(seed: 5));
        List<string> earned = [];
        AchievementSystem.Unlocked.Add(number => earned.Add(AchievementCatalog.Entries[number].id));
        boy.Travel(game, GameDifficulty.Normal, new Referee(Assert.Fail).Look);
        Assert.Superset(deeds.ToHashSet(), earned.ToHashSet());
        Assert.Equal(GameRunState.Active!.CoinsEarned + earned.Count * RunCoins.Achievement, MainMenuSkinPreview.WalletBalance());
    }
}
