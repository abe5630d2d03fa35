using Zumel.Tests.Interface;
using Zumel.Tests.Soak;
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests;

public sealed class GoodSonTests
{
    private const float LongestRun = 20 * 60;   // s

    [Fact]
    public void With_keys_and_mouse_alone_he_earns_the_best_ending() =>
        Assert.InRange(Play(seed: 0, new Referee(Assert.Fail).Look), 0, LongestRun);

    /// <summary>A run on Normal from the menu to the result sheet. Returns its seconds.</summary>
    internal static double Play(int seed, Action afterFrame)
    {
        using var game = new TestGame(new() { Scene = "MainMenu", Language = "ru", Draws = false, Seed = seed });
        game.Frames(2);
        game.Click("Играть");
        game.Choose("Обычная");
        game.Click("Начать");
        game.Until(() => Pilot.IsFree, within: 30);
        var run = GameRunState.Active!;
        Assert.Equal((GameDifficulty.Normal, 40), (run.Difficulty, Pilot.Dad.Mood.State!.Mood));

        var son = new GoodSon(new Pilot(game, afterFrame));
        while (!run.IsFinished && run.RemainingLives > 0 && run.ElapsedSeconds < LongestRun) son.Step();
        game.Until(() => Reads("Хороший сын"), within: 30);
        Assert.True(Earned.Has("ending_best"));
        return run.ElapsedSeconds;
    }
}
