namespace Zumel.Tests;

/// <summary>The rules of a run on the estate: lives, mood, coins and endings.</summary>
public sealed class RunTests : IDisposable
{
    private TestGame game = null!;
    private GameRunState run = null!;

    private void Begin(GameDifficulty difficulty, bool sandbox = false)
    {
        game = new(new() { Draws = false });
        GameRunContext.BeginNew(difficulty, sandbox);
        Scenes.Load("Daruz");
        game.Until(() => GameRunState.Active != null);
        run = GameRunState.Active!;
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;        // he has nothing to do here
    }

    public void Dispose() => game.Dispose();

    private static DadMoodDirector Mood => Scenes.Find<DadMoodDirector>()!;

    private bool Capture()
    {
        if (!run.TryBeginCapture(out var ticket)) return false;
        Assert.True(run.CommitCapture(ticket));
        run.FinishCapture(ticket);
        return true;
    }

    [Theory]
    [InlineData(GameDifficulty.Ghost, 3)]
    [InlineData(GameDifficulty.Easy, 4)]
    [InlineData(GameDifficulty.Normal, 3)]
    [InlineData(GameDifficulty.Hard, 2)]
    public void Each_difficulty_has_its_lives_and_the_last_one_ends_the_run(GameDifficulty difficulty, int lives)
    {
        Begin(difficulty);
        Assert.Equal(lives, run.RemainingLives);
        if (difficulty == GameDifficulty.Ghost)
        {
            Assert.False(Capture());
            return;
        }
        for (var left = lives - 1; left > 0; left--)
        {
            Assert.True(Capture());
            game.Until(() => run.Get<CaptureNoticePresentation>()!.IsShowing, 1);
            Assert.False(Controller.instance!.AcceptsGameplayInput);
            game.Until(() => Controller.instance!.AcceptsGameplayInput, 3.2f);
            Assert.Equal(left, run.RemainingLives);
        }
        Assert.True(Capture());
        Assert.True(run.IsDefeated && Time.Scale == 0 && Sound.IsPaused);
        Assert.Equal(50, run.CoinsEarned);
    }

    [Fact]
    public void Only_an_open_committed_ticket_costs_a_life()
    {
        Begin(GameDifficulty.Hard);
        Assert.True(run.TryBeginCapture(out var first));
        Assert.False(run.TryBeginCapture(out _));
        Assert.False(run.TryEscape(EndingId.Car));
        run.FinishCapture(first);
        Assert.Equal(2, run.RemainingLives);

        var catcher = new SceneObject("Catcher");
        Scenes.Active.Add(catcher);
        Assert.True(run.TryBeginCapture(out var second, catcher.Add<Ear>()));
        run.FinishCapture(first);
        Assert.True(run.CaptureInProgress);
        catcher.Destroy();
        game.Frames(2);
        Assert.False(run.CaptureInProgress || run.CommitCapture(second));
    }

    [Fact]
    public void The_last_chance_is_offered_once_and_gives_one_life_back()
    {
        Begin(GameDifficulty.Hard);
        Capture();
        foreach (var accepts in new[] { true, false })
        {
            Assert.True(run.TryBeginCapture(out var last) && last.IsFinal && run.CommitCapture(last));
            Assert.Equal(accepts, run.CanRescue);
            run.Run(RunPresentation.OfferLife(run, last, null));
            if (accepts)
            {
                Assert.Equal(0, Time.Scale);
                game.Click(Scenes.FindObject("Last chance")!.Find("Life")!.Need<Button>());
                game.Frames(2);
                Assert.Equal(1, Time.Scale);
            }
            run.FinishCapture(last);
            Assert.Equal(!accepts, run.IsDefeated);
        }
    }

    [Fact]
    public void Pranks_wear_out_care_comes_back_and_nothing_counts_twice()
    {
        Begin(GameDifficulty.Normal);
        Assert.Equal(40, Mood.Get<DadMoodState>()!.Mood);
        (MoodEventKind Kind, float Change)[] story =
        [
            (MoodEventKind.ProjectileHit, -4), (MoodEventKind.ProjectileHit, -3.4f), (MoodEventKind.ProjectileHit, -2.8f),
            (MoodEventKind.WhoopeeCushion, -10), (MoodEventKind.BorschtEaten, 12), (MoodEventKind.BorschtEaten, 7.8f),
            (MoodEventKind.PoopHit, -10), (MoodEventKind.PoopHit, 0), (MoodEventKind.BathOverheated, -12), (MoodEventKind.TaskMissed, 0),
        ];
        foreach (var (kind, change) in story) Assert.Equal(change, Mood.Record(kind, Mood.NextIncident("test")), 0.001f);
        Assert.Equal(0, Mood.Record(MoodEventKind.GateEscapeAttempt, "test:1"));
        Assert.Equal(7 * 15, run.CoinsEarned);

        game.Seconds(91);
        Assert.Equal(12, Mood.Record(MoodEventKind.BorschtEaten, "later"), 0.001f);
        Assert.Throws<ArgumentException>(() => Mood.Record(MoodEventKind.IceSlip, ""));
    }

    [Fact]
    public void Every_eighth_cleared_block_pleases_him_a_bit_less()
    {
        Begin(GameDifficulty.Normal);
        var (snow, mood) = (Scenes.Find<DaruzSnow>()!, Mood.Get<DadMoodState>()!);
        foreach (var (blocks, expected) in new[] { (7, 40), (8, 46), (15, 46), (16, 49), (24, 50), (40, 50) })
        {
            for (var block = 0; block < blocks; block++) snow.ShovelBlockCleared.Call((snow, block, default, Controller.instance));
            Assert.Equal(expected, mood.Mood, 0.001f);
        }
        Assert.Equal("Спокоен", mood.StageName);
    }

    [Theory]
    [InlineData(6, MoodEventKind.ProjectileHit, EndingId.Expelled)]
    [InlineData(94, MoodEventKind.RemoteDelivered, EndingId.BestMood)]
    public void A_mood_at_its_end_ends_the_run_and_the_sheet_follows(float mood, MoodEventKind last, EndingId ending)
    {
        Begin(GameDifficulty.Normal);
        Mood.Get<DadMoodState>()!.SetMood(mood);
        Mood.Record(last, "last");
        Assert.Equal(ending, run.Result?.Ending);
        Assert.True(AchievementProgressManager.HasQualifiedEnding((int)ending));
        game.Seconds(0.7f);
        Assert.False(run.Get<RunPresentation>()!.ResultsVisible);
        game.Seconds(0.2f);
        Assert.True(run.Get<RunPresentation>()!.ResultsVisible);
        Assert.NotNull(Scenes.FindObject("Run/Ending Statistics")!.Find("Ending Art")!.Get<Picture>()?.Sprite);

        game.Click(Scenes.FindObject("Run/Ending Statistics")!.Find("Retry")!.Need<Button>());
        game.Frames(3);
        game.Until(() => GameRunState.Active is { IsFinished: false }, 5);
        Assert.Equal(GameDifficulty.Normal, GameRunState.Active!.Difficulty);
    }

    [Fact]
    public void A_sandbox_run_leaves_no_trace()
    {
        Begin(GameDifficulty.Normal, sandbox: true);
        Mood.Record(MoodEventKind.WaterSplash, "splash");
        AchievementProgressManager.RecordFlag("snow_hit");
        run.TryEscape(EndingId.BackGate);
        Assert.Equal(0, run.CoinsEarned + RunCoins.Balance(0));
        Assert.False(AchievementProgressManager.HasEnding((int)EndingId.BackGate) || AchievementProgressManager.PrankTypes > 0);
    }
}
