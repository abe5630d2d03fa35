using Zumel.Tests.Interface;
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests;

/// <summary>Achievements during a run: how they are earned, and their cards.</summary>
public sealed class AchievementTests : FatherTests
{
    private protected override GameOptions Options => new() { Language = "ru", Draws = false };
    private static AchievementSystem Awards => AchievementSystem.Instance!;
    private static bool IsCardSeen => Awards.Popup.Canvas.IsEnabled;

    [Fact]
    public void The_first_snowball_brings_a_card_and_coins_and_the_card_waits_out_pause_and_journal()
    {
        Begin();
        RunTimerPreference.SetVisible(true);
        var path = new Vector3(-10.5f, 0, 8);
        PutFatherInTheYard(path);
        Dad.CancelActivityFlow();
        PutBoy(path + new Vector3(0, 0.3f, 4));
        Assert.True(Boy.Need<PlayerInventory>().TryGrantStack(ItemObjects.Template("snowball"), 1, 7));
        Game.Seconds(0.5f);
        Aim(Dad.Body.Position + Vector3.UnitY * 1.6f);
        Game.Press(Key.MouseLeft);
        Game.Until(() => Reads("Первый снежок"), within: 2);
        Assert.True(Reads("+115") && Awards.audioSource!.IsPlaying);
        Dad.Object.IsEnabled = false;           // or he would catch the boy meanwhile

        Game.Seconds(1);
        var card = Awards.Popup.Card.Screen;
        Assert.DoesNotContain(Scenes.FindAll<WinterPanelGraphic>(), panel => !panel.Object.IsBelow(Awards.Popup.Card.Object)
            && panel.Canvas is { IsEnabled: true, IsInWorld: false } && panel.Rect.Screen.Overlaps(card));
        foreach (var key in (Key[])[Key.Escape, Key.Tab])
        {
            Game.Press(key);
            Game.Seconds(3);
            Assert.False(IsCardSeen);
            Game.Press(key);
            Game.Frames(2);
        }
        Game.Seconds(1.2f);
        Assert.True(Reads("Первый снежок") && Awards.Popup.Opacity.Alpha == 1);
        Game.Seconds(0.45f);
        Assert.True(!IsCardSeen && Reads("115"));
    }

    [Fact]
    public void Cards_come_in_order_and_a_notice_goes_first()
    {
        Begin(GameDifficulty.Ghost);
        Dad.Object.IsEnabled = false;
        foreach (var id in AchievementCatalog.PrankIds[..6].Reverse()) AchievementProgressManager.RecordFlag(id);
        Game.Seconds(1);
        Assert.True(AchievementSystem.ShowProgressNotification("Old", "", null) && AchievementSystem.ShowProgressNotification("New", "", null));

        var titles = new List<string>();
        for (var tenth = 0; tenth < 250; tenth++)
        {
            Game.Seconds(0.1f);
            if (IsCardSeen && Awards.Popup.Title.Text != titles.LastOrDefault()) titles.Add(Awards.Popup.Title.Text);
        }
        Assert.Equal(["New", .. ((int[])[1, 2, 3, 4, 5, 19, 0]).Select(number => AchievementCatalog.Entries[number].ruTitle)], titles);
    }

    [Fact]
    public void Old_deeds_unlock_silently_and_a_new_run_drops_the_cards_that_wait()
    {
        Game = new(Options);
        Prefs.Set(AchievementCatalog.Entries[1].flag, 1);
        GameRunContext.BeginNew(GameDifficulty.Normal, admin: false);
        Scenes.Load(DaruzScene.Name);
        Game.Seconds(0.5f);
        Assert.True(AchievementSystem.HasUnlocked(1) && !AchievementCatalog.IsPending(1) && !IsCardSeen);

        Run.TryCompleteMoodEnding(MoodEndingKind.BestMood);
        Run.ShowEndingStatistics();
        Game.Seconds(0.6f);
        Assert.Equal(1, Awards.PendingNotifications);
        var old = Run;
        Game.Click("Ещё раз");
        Game.Until(() => GameRunState.Active is { } run && run != old);
        Assert.True(AchievementSystem.HasUnlocked(24) && Awards is { PendingNotifications: 0, ShowingId: -1 });

        Awards.ResetAll();
        Game.Frames(2);
        Assert.False(AchievementSystem.HasUnlocked(1) || AchievementSystem.HasUnlocked(24));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Scene_scripts_give_achievements_except_in_the_sandbox(bool isSandbox)
    {
        Begin(GameDifficulty.Ghost);
        if (isSandbox) Run.EnterSandbox();
        Scenes.Active.Create("At start").Add(new startAchivUnlock { id = 16 });
        Volume(Yard.Meadow).Add(new trigAchiv { id = 25 });
        Game.Seconds(0.2f);
        Assert.False(AchievementSystem.HasUnlocked(25));
        PutBoy(Yard.Meadow);
        Game.Seconds(0.2f);
        Assert.Equal([!isSandbox, !isSandbox], [AchievementSystem.HasUnlocked(16), AchievementSystem.HasUnlocked(25)]);
    }

    [Fact]
    public void A_volume_opens_the_result_sheet_only_once_there_is_an_ending()
    {
        Begin();
        var trigger = Volume(Yard.Meadow).Add<EndingStatisticsTrigger>();
        PutBoy(Yard.Meadow);
        Game.Seconds(0.5f);
        Assert.False(trigger.Triggered);
        Assert.True(Run.TryEscape(EndingId.BackGate));
        Run.BeginEndingCutscene();              // now no sheet comes by itself
        Game.Seconds(0.1f);
        Assert.True(trigger.Triggered && Reads("Через калитку"));
    }

    private static SceneObject Volume(Vector3 place)
    {
        var volume = Scenes.Active.Create("Volume");
        volume.Position = place;
        volume.Add(new BoxShape { Size = new(3), IsTrigger = true });
        return volume;
    }
}
