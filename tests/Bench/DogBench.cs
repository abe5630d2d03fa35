using static Zumel.Tests.Kennel;

namespace Zumel.Tests.Bench;

/// <summary>What the dog and its chain add to a frame before the kennel; all is drawn, but not by the driver.</summary>
internal sealed class DogBench : FatherTests
{
    private const int Rounds = 30;
    private const int Frames = 20;

    private protected override GameOptions Options => new();

    public static Figure[] Measure()
    {
        EmptyDriver.Use(compiles: false);
        using var bench = new DogBench();
        return bench.Play();
    }

    private Figure[] Play()
    {
        Begin();
        var boy = new Chores(Game);
        boy.SendFatherAway();
        boy.Face(Before(9), DogMiddle);
        Game.Draws = true;
        Game.Seconds(5);
        var all = Quest.Object.Root;
        List<double> added = [];
        for (var round = 0; round < Rounds; round++)
        {
            all.IsEnabled = false;
            var without = Watch().Ms;
            all.IsEnabled = true;
            added.Add(Watch().Ms - without);
        }

        boy.FeedDog();
        boy.BeginCut();
        var cutting = Watch().Bytes;
        Game.Until(() => Quest.CurrentPhase == DogQuest.Phase.Searching, within: 15);
        return [new("dog-frame", Benchmark.Median(added), "ms"), new("dog-frame-garbage", Math.Max(cutting, Watch().Bytes), "bytes")];
    }

    private (double Ms, double Bytes) Watch() => Benchmark.UsualFrame(Game, Frames);
}
