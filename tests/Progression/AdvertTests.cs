using Zumel.Tests.Interface;
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests;

/// <summary>Adverts as a player meets them, with the stand-in page.</summary>
public sealed class AdvertTests : FatherTests
{
    private const string Page = "Здесь была бы реклама";

    private protected override GameOptions Options => new() { Language = "ru", Draws = false };
    private static bool CountsDown => Pages.Seen().Any(label => label.Drawn.StartsWith("Реклама через"));

    private void CloseAdvert()
    {
        Game.Until(() => Reads(Page), within: 6);
        Assert.True(Time.Scale == 0 && Sound.IsPaused && !Input.IsMouseLocked);
        Game.Click("Закрыть");
        Assert.False(Reads(Page));
    }

    private void Capture()
    {
        Assert.True(Run.TryBeginCapture(out var ticket) && Run.CommitCapture(ticket));
        Run.FinishCapture(ticket);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_is_announced_before_the_run_and_the_next_three_minutes_into_it(bool hasAdverts)
    {
        Game = new(Options with { Scene = "MainMenu" });
        if (hasAdverts) MonetizationRuntime.Instance!.Connect(new StandInAds(), StandInAds.Key);
        Game.Seconds(1.1f);
        Game.Click("Играть");
        Game.Choose("Призрак");
        Assert.Equal(hasAdverts, Reads("Перед стартом — реклама"));
        Game.Click("Начать");
        if (hasAdverts) CloseAdvert();
        Game.Until(() => Soak.Pilot.IsFree, within: 120);
        Scenes.Find<DadLeisureAI>()!.Object.IsEnabled = false;      // no errand puts it off

        Game.Seconds(170);
        var counted = false;
        for (var second = 0; second < 30 && !counted; second++)
        {
            Game.Seconds(0.5f);
            counted = Reads("Реклама через 5 сек.");
        }
        Assert.Equal(hasAdverts, counted);
        if (!hasAdverts) return;

        var pockets = Soak.Pilot.Pockets;
        Assert.True(pockets.TryGrantStack(ItemObjects.Template("snowball"), 2, 7) && pockets.SelectItem("snowball"));
        CloseAdvert();
        Game.Seconds(1);
        Assert.True(Soak.Pilot.IsFree && Input.IsMouseLocked && !CountsDown);
        Assert.Equal(2, pockets.CountItem("snowball"));
    }

    [Fact]
    public void However_wide_the_window_its_countdown_is_read_to_the_end_and_covers_no_line()
    {
        Begin();
        var shown = Run.Need<RunPresentation>();
        shown.IsEnabled = false;                // without a network it would hide the countdown at once
        Assert.True(Dad.InvestigateBackGate(Boy.Object.Position, crowbar: true));
        foreach (var width in (int[])[1920, 2110, 2240, 2340])
        {
            Game.Resize(width, 1080);
            Game.Frames(2);
            shown.ShowWarning(0);
            shown.ShowWarning(5);
            Game.Frames(2);
            Assert.True(CountsDown && Reads(GateInspection.Warning));
            Assert.Empty(Pages.Faults(LangController.Language.Rus, withBoards: false));
        }
    }

    [Fact]
    public void A_chase_ends_the_countdown_and_its_capture_brings_the_advert()
    {
        Begin();
        FakeAdNetwork.Connect(new StandInAds());
        MonetizationRuntime.Instance!.Settings!.sessionAdSeconds = 6;
        var path = new Vector3(-10.5f, 0, 8);
        PutFatherInTheYard(path);
        Dad.CancelActivityFlow();
        PutBoy(path + new Vector3(0, 0.3f, 4));
        Assert.True(Boy.Need<PlayerInventory>().TryGrantStack(ItemObjects.Template("snowball"), 1, 7));
        Game.Seconds(0.5f);
        Aim(Dad.Body.Position + Vector3.UnitY * 1.6f);
        Game.Until(() => CountsDown);
        Game.Press(Key.MouseLeft);
        Game.Until(() => !CountsDown, within: 1.5f);
        Game.Until(() => Reads("Осталось 2 жизни"), within: 40);
        CloseAdvert();
        Assert.True(Boy.AcceptsGameplayInput && Input.IsMouseLocked);

        Run.TryCompleteMoodEnding(MoodEndingKind.Expelled);
        Run.ShowEndingStatistics();
        Game.Frames(2);
        Assert.False(GameAds.Instance!.IsBusy);         // too soon
    }

    [Fact]
    public void No_countdown_begins_during_an_errand()
    {
        Begin(isPeaceful: true, asksForHelp: true);
        var care = Scenes.Find<DadCareDirector>()!;
        Calls.Await(Game, CareTaskKind.Remote);
        FakeAdNetwork.Connect(new StandInAds());
        MonetizationRuntime.Instance!.Settings!.sessionAdSeconds = 6;
        Game.Seconds(8);
        Assert.True(care.Pending && !CountsDown && !GameAds.Instance!.IsBusy);
    }

    [Fact]
    public void One_opens_over_the_sheet_of_a_lost_run_and_goes_when_the_player_has_been_away()
    {
        Begin(GameDifficulty.Hard);
        Capture();
        Game.Seconds(3.2f);
        FakeAdNetwork.Connect(new StandInAds());
        Game.Frames();
        Capture();
        Game.Frames(2);
        Assert.True(Reads(Page) && !Reads("Ещё раз"));
        Game.Focus(false);
        Game.Frames();
        Game.Focus(true);
        Game.Seconds(2.2f);
        Assert.True(!Reads(Page) && Reads("Ещё раз") && Time.Scale == 0 && !Input.IsMouseLocked);
    }
}
