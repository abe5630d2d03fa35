using System.Runtime.CompilerServices;

namespace Zumel.Tests.Soak;

/// <summary>Begins one run after the other in one process. After the last, memory must be where it was after the second.</summary>
internal static class ManyRuns
{
    private const int Runs = 50;
    private const int SecondsOfEach = 20;
    private const int Seed = 7;
    private const int TellEvery = 10;           // runs
    private const int MostGrowth = 10;          // MB

    public static bool Play()
    {
        using var game = new TestGame(new() { Scene = "Daruz", Draws = false });
        var afterSecond = 0.0;
        var now = 0.0;
        for (var run = 1; run <= Runs; run++)
        {
            Play(game);
            now = Held();
            if (run == 2) afterSecond = now;
            if (run == 2 || run % TellEvery == 0) Console.WriteLine($"After {run} runs the game holds {now:0} MB.");
        }
        return now - afterSecond <= MostGrowth;
    }

    /// <summary>
    /// The boy tries the same each time: another thing would load its own sounds and pictures at its first use.
    /// A method by itself, so that nothing of the run is left on the stack.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Play(TestGame game)
    {
        new RandomPlayer(game, new(Seed), Console.WriteLine).Play(SecondsOfEach);
        GameRunContext.BeginNew(GameDifficulty.Normal, admin: false);
        Scenes.Load("Daruz");
        game.Frames(2);
    }

    private static double Held()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        return GC.GetTotalMemory(forceFullCollection: true) / 1e6;
    }
}
