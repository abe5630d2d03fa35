namespace Zumel.Tests.Bench;

/// <summary>What a frame may ask of the driver and of memory. It is counted, not timed.</summary>
public class BudgetTests
{
    [Fact]
    public void No_view_has_too_many_triangles_or_calls()
    {
        Dictionary<string, int> limits = new() { ["estate-triangles-high"] = 900_000, ["estate-calls-high"] = 900, ["estate-triangles-low"] = 200_000 };
        var figures = Benchmark.Measure("estate-triangles");
        Assert.Equal(limits.Keys, figures.Select(figure => figure.Name));
        Assert.All(figures, figure => Assert.True(figure.Value > limits[figure.Name] / 10 && figure.Value < limits[figure.Name], figure.ToString()));
    }

    [Fact]
    public void A_frame_leaves_no_garbage() => Assert.InRange(Benchmark.Measure("frame-garbage").Single().Value, 0, 30_000);

    [Fact]
    public void Nothing_the_boy_does_leaves_garbage_frame_after_frame()
    {
        var wasteful = Benchmark.Measure("play-frame").Single(figure => figure.Name == "play-frames-allocating");
        Assert.True(wasteful.Value < 50, wasteful.ToString());
    }
}
