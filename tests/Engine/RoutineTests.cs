namespace Zumel.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });
    private readonly List<string> calls = [];
    private readonly Worker worker = Scenes.Active.Create("worker").Add<Worker>();

    private sealed class Worker : Component;

    public void Dispose() => game.Dispose();

    private void Expect(string expected)
    {
        Assert.Equal(expected, string.Join(", ", calls));
        calls.Clear();
    }

    private void Run(Steps steps) => worker.Run(steps, end => calls.Add($"{end}"));

    [Fact]
    public void A_stopped_one_cleans_up_from_the_inside_and_begins_nothing_before()
    {
        Steps Inner() { try { yield return Wait.Frame; calls.Add("on"); yield return Wait.Seconds(9); } finally { calls.Add("inner"); } }
        Steps Outer() { try { yield return Wait.For(Inner()); } finally { calls.Add("outer"); } }
        Run(Outer());
        Expect("");
        game.Frames();
        Expect("on");
        worker.IsEnabled = false;
        game.Frames();
        Expect("");                                     // a component's own switch stops nothing
        worker.Object.IsEnabled = false;
        Expect("inner, outer");
        game.Frames();
        Expect("Stopped");
    }

    [Fact]
    public void One_that_stops_itself_unwinds_at_its_next_yield()
    {
        Routine? mine = null;
        Steps Next() { calls.Add("next"); yield break; }
        Steps Steps()
        {
            try
            {
                yield return Wait.Frame;
                mine!.Stop();
                worker.Run(Next());
                calls.Add("still here");
                yield return Wait.Frame;
                calls.Add("never");
            }
            finally { calls.Add("clean"); }
        }
        mine = worker.Run(Steps());
        game.Frames();
        Expect("still here, clean, next");
    }

    [Fact]
    public void A_failure_unwinds_everything()
    {
        game.ExpectError("oh no");
        Steps Inner() { yield return Wait.Frame; throw new("oh no"); }
        Steps Outer() { try { yield return Wait.For(Inner()); calls.Add("never"); } finally { calls.Add("clean"); } }
        Run(Outer());
        game.Frames(2);
        Expect("clean, Failed");
    }

    [Fact]
    public void One_that_never_waits_is_stopped()
    {
        game.ExpectError("never waits");
        Steps Endless() { while (true) yield return Wait.Until(() => true); }
        Run(Endless());
        game.Frames();
        Expect("Failed");
    }

    public static TheoryData<string, Func<Wait>, float, float> Waits => new()
    {
        { "a frame", () => Wait.Frame, 1, 0.02f },
        { "a step", () => Wait.PhysicsStep, 1, 0.02f },
        { "half a second", () => Wait.Seconds(0.5f), 1, 0.5f },
        { "slowly", () => Wait.Seconds(0.5f), 0.5f, 1 },
        { "really", () => Wait.RealSeconds(0.5f), 0, 0.5f },
        { "at once", () => Wait.Until(() => true), 1, 0 },
    };

    [Theory, MemberData(nameof(Waits))]
    public void Waits_end_in_time(string name, Func<Wait> wait, float scale, float expected)
    {
        Time.Scale = scale;
        var ended = -1.0;
        Steps Steps() { yield return wait(); ended = Time.RealNow; }
        Run(Steps());
        game.Seconds(1.2f);
        Assert.True(Math.Abs(ended - expected) < 0.001, $"{name}: {ended}");
    }
}
