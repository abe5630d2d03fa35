namespace Zumel.Tests.Interface;

// Achievements, endings, hints, adverts, and the pages of the lane of triggers.
internal static partial class Pages
{
    /// <summary>Seven pranks and two endings, one of them from before difficulties were kept.</summary>
    private static void HaveWon()
    {
        foreach (var id in AchievementCatalog.PrankIds[..7]) Prefs.Set(AchievementProgressManager.FlagKey(id), 1);
        Prefs.Set(AchievementProgressManager.EndingKey((int)EndingId.Expelled), 1);
        Prefs.Set(AchievementProgressManager.EndingKey((int)EndingId.LivingSnowman), 1);
        Prefs.Set(AchievementProgressManager.BestDifficultyKey((int)EndingId.Expelled), (int)GameDifficulty.Normal);
        AchievementSystem.Instance!.Reconcile();
    }

    private static void ShowAchievements(TestGame game)
    {
        HaveWon();
        Menu.ShowAchievements();
        ReadEach(game, AchievementCatalog.Count, Scenes.Find<AchivManager>()!.selectIcon);
        Scenes.Find<AchivManager>()!.selectIcon(AchievementCatalog.IndexOf("all_pranks"));
    }

    private static void ShowEndings(TestGame game)
    {
        HaveWon();
        Menu.ShowEndings();
    }

    private static void ShowHints(TestGame game)
    {
        Menu.ShowEndings();
        Menu.ShowHints(1, null);
        var hints = Scenes.Find<EndingHintsPanel>()!;
        for (var ending = 1; ending <= EndingCatalog.Count; ending++)
        {
            hints.SelectEnding(ending);
            ReadEach(game, EndingHintCatalog.Count(ending), step => hints.Object.Find($"Hint {step}")!.Get<Button>()?.Click());
        }
    }

    /// <summary>For a page that shows one of many texts. A sheet has room only for the last.</summary>
    private static void ReadEach(TestGame game, int count, Action<int> show)
    {
        game.Frames();
        for (var i = 0; i < count; i++)
        {
            show(i);
            Assert.All(Seen(), label => Assert.True(label.Fits, $"\"{label.Drawn}\" is cut off"));
        }
    }

    private static void ShowCard(TestGame game)
    {
        var popup = AchievementSystem.Instance!.Popup;
        AchievementSystem.Instance.EnqueueProgress("", "", null);
        game.Seconds(0.3f);
        ReadEach(game, AchievementCatalog.Count, number => popup.Title.Text = AchievementCatalog.Entries[number].Title);
    }

    private static void ShowAdvert(TestGame game)
    {
        if (GameAds.Instance!.IsBusy) return;
        FakeAdNetwork.Connect(new StandInAds());
        game.Until(() => GameAds.Instance.TryShowInterstitial());
    }

    private static void ShowSubtitle(TestGame game) => Scenes.Find<subTrigger>()!.sub!.IsEnabled = true;

    private static void ShowLinks(TestGame game)
    {
        Scenes.Find<subTrigger>()!.sub!.IsEnabled = false;
        Scenes.Find<LinksPage>(inactiveToo: true)!.Object.IsEnabled = true;
    }
}
