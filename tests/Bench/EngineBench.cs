using static Zumel.Tests.Bench.Benchmark;

namespace Zumel.Tests.Bench;

/// <summary>The engine by itself, in scenes made to be measured.</summary>
internal static class EngineBench
{
    public static double Second(Action build)
    {
        using var game = new TestGame(new() { Draws = false });
        build();
        game.Seconds(5);
        return Median(() => Cpu(() => game.Seconds(1)));
    }

    public static double Garbage()
    {
        EmptyDriver.Use(compiles: true);
        using var game = new TestGame(new());
        BenchScene.Seen();
        BenchScene.Floor();
        BenchScene.Loose(50);
        game.Frames(200);
        return Median(() => Allocated(() => game.Frames(1000)), runs: 3);
    }

    public static double DrawnFrame()
    {
        EmptyDriver.Use(compiles: true);
        using var game = new TestGame(new());
        BenchScene.Seen();
        game.Frames(300);
        return Median(() => Cpu(() => game.Frames(50)) / 50);
    }

    public static double LoadFigure()
    {
        var file = Path.Combine(Resources.Folder, "models/father_house.glb");
        return Median(() => Cpu(() => new ModelFile(file).Build()));
    }
}
