namespace Zumel.Tests.Bench;

/// <summary>What a frame may ask of the driver and of memory. It is counted, not timed.</summary>
public class BudgetTests
{
    private static readonly (string Trial, string Figure, int Most)[] budgets =
    [
        ("estate-triangles", "estate-triangles-high", 880_000),
        ("estate-triangles", "estate-triangles-medium", 700_000),
        ("estate-triangles", "estate-triangles-low", 200_000),
        ("estate-triangles", "estate-calls-high", 1100),
        ("crowd-triangles", "crowd-triangles-high", 880_000),
        ("crowd-triangles", "crowd-triangles-medium", 600_000),
        ("crowd-triangles", "crowd-triangles-low", 190_000),
        ("sandbox", "sandbox-triangles-high", 900_000),
        ("sandbox", "sandbox-calls-high", 1100),
        ("sandbox", "sandbox-triangles-low", 200_000),
        ("estate-memory", "estate-memory", 400),
        ("assets", "assets", 70),
    ];

    [Theory]
    [InlineData("estate-triangles")]
    [InlineData("crowd-triangles")]
    [InlineData("sandbox")]
    [InlineData("estate-memory")]
    [InlineData("assets")]
    public void The_game_keeps_within_its_budgets(string trial)
    {
        var figures = Benchmark.Measure(trial);
        Assert.All(budgets.Where(budget => budget.Trial == trial), budget =>
        {
            var figure = figures.Single(figure => figure.Name == budget.Figure);
            var isMeasured = figure.Value > budget.Most / 10;
            Assert.True(isMeasured && figure.Value <= budget.Most, $"{figure}; the budget is {budget.Most}");
        });
    }

    [Fact]
    public void Shaders_are_compiled_behind_the_loading_page_or_for_the_first_picture()
    {
        var late = Benchmark.Measure("late-shaders").ToDictionary(figure => figure.Name, figure => figure.Value);
        Assert.InRange(late["late-shaders"], 0, 10);
        Assert.Equal(0, late["late-shaders-menu"]);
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
