namespace Zumel.Tests.Bench;

/// <summary>The longest frame round the skipping of the intro and the start of each ending; all is drawn, but not by the driver.</summary>
internal sealed class FilmsBench : FatherTests
{
    private const int FramesAfter = 10;

    private protected override GameOptions Options => new() { Width = 1280, Height = 720 };

    public static Figure[] Measure()
    {
        EmptyDriver.Use(compiles: false);
        return
        [
            SkipIntro(),
            Start("expelled", game => Films.Reach(game, MoodEndingKind.Expelled)),
            Start("best-mood", game => Films.Reach(game, MoodEndingKind.BestMood)),
            Start("gate", game => Getaways.ThroughTheGate(game)),
            Start("snowman", game => Getaways.WithTheSnowman(game)),
            Start("car", game => Getaways.ByCar(game)),
        ];
    }

    private static Figure SkipIntro()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 });
        Intros.Begin(game);
        game.Seconds(2);
        var clock = Scenes.Active.Create("Frame clock").Add<FrameClock>();
        game.Frames();
        game.Press(Key.Escape);
        game.Frames(FramesAfter);
        return new("intro-skip", clock.Times.Max(), "ms") { Where = "with the unpacking of pictures, which a played game does on another thread" };
    }

    private static Figure Start(string name, Action<TestGame> reach)
    {
        using var bench = new FilmsBench();
        bench.Begin(GameDifficulty.Ghost);
        bench.Game.Draws = true;
        var clock = Scenes.Active.Create("Frame clock").Add<FrameClock>();
        bench.Game.Seconds(1);
        reach(bench.Game);
        bench.Game.Frames(FramesAfter);
        return new("film-start-" + name, clock.Times.TakeLast(FramesAfter + 2).Max(), "ms");
    }

    private sealed class FrameClock : Component
    {
        private double? last;

        public List<double> Times { get; } = [];    // ms of processor time

        protected override void Frame()
        {
            var now = ThreadClock.Now;
            if (last != null) Times.Add((now - last.Value) * 1000);
            last = now;
        }
    }
}
