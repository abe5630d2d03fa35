using static Zumel.Progression.AchievementProgressManager;

namespace Zumel.Tests;

/// <summary>What is kept from run to run: deeds, endings and coins.</summary>
public sealed class ProgressTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });

    public void Dispose() => game.Dispose();

    /// <summary>A run on a bare estate.</summary>
    private GameRunState Begin(GameDifficulty difficulty)
    {
        Scenes.Define("Daruz", _ => []);
        Scenes.Load("Daruz");
        game.Frames();
        GameRunContext.BeginNew(difficulty, admin: false);
        return Scenes.Active.Create("Run").Add<GameRunState>();
    }

    private static bool Unlock(string id) => AchievementCatalog.TryUnlock(AchievementCatalog.IndexOf(id), ReadSnapshot());

    [Fact]
    public void An_ending_keeps_its_best_difficulty_and_earns_its_award_from_Normal_on()
    {
        foreach (var (difficulty, best, isNew) in new[] { (GameDifficulty.Easy, 1, false), (GameDifficulty.Hard, 3, true), (GameDifficulty.Normal, 3, false) })
        {
            Begin(difficulty).TryEscape(EndingId.Car);
            Assert.Equal((best, isNew), (BestEndingDifficulty(4), Unlock("ending_car")));
        }
        Assert.Equal(1, Prefs.Get("Zumel.Achievements.Awards.v1.QualifiedEnding.v2.ending_car", 0));
        Assert.Equal(3 * 50 + 100, MainMenuSkinPreview.WalletBalance());
        ResetAllProgress();
        Assert.Equal((false, 3 * 50), (HasEnding(4), MainMenuSkinPreview.WalletBalance()));
    }

    [Fact]
    public void Deeds_count_once_and_only_on_the_estate()
    {
        RecordFlag("poop_hit");
        var run = Begin(GameDifficulty.Easy);
        foreach (var id in new[] { "snow_hit", "snow_hit", "jar_break", "jar_break", "heavy_hit", "firework_ride", "snow_sniper", "all_pranks", "ending_car" })
            RecordFlag(id);
        RecordMoodEvent(MoodEventKind.IceSlip);
        Assert.Equal((5, 6, 30, false), (PrankTypes, ReadSnapshot().completedFlags.Length, run.CoinsEarned, Unlock("prank_variety")));
        RecordMoodEvent(MoodEventKind.DogAttack);
        Assert.True(Unlock("prank_variety"));
    }

    [Fact]
    public void An_ending_under_its_old_number_is_reached_but_earns_nothing()
    {
        Assert.True(HasFlag(Prefix + "EndingSchema.v2"));       // every start of the game sees to it
        ResetAllProgress();
        Prefs.Set("Zumel.Achievements.Progress.v1.Ending.1", 1);
        Assert.Equal([4], ReadSnapshot().completedEndings);
        MigrateLegacyEndings();
        Assert.Equal((1, false), (Prefs.Get("Zumel.Achievements.Progress.v1.Ending.v2.4", 0), HasQualifiedEnding(4)));
    }

    [Theory]
    [InlineData(1000, "{\"owned\":7,\"spent\":250}", 850)]
    [InlineData(10, "{\"spent\":250}", 0)]
    [InlineData(10, "{damaged", 110)]
    [InlineData(int.MaxValue - 47, "{}", int.MaxValue)]
    public void The_wallet_neither_runs_over_nor_into_debt(int earned, string wardrobe, int balance)
    {
        Prefs.Set(RunCoins.Key, earned);
        Prefs.Set("Zumel.Wardrobe.v1", wardrobe);
        RunCoins.Credit(100);
        RunCoins.Credit(-5);
        Assert.Equal(balance, MainMenuSkinPreview.WalletBalance());
    }

    [Theory]
    [InlineData(-1, "00:00")]
    [InlineData(3599.9, "59:59")]
    [InlineData(3723, "01:02:03")]
    public void Hours_show_when_there_are_any(double seconds, string text) => Assert.Equal(text, EndingCatalog.FormatTime(seconds));
}
