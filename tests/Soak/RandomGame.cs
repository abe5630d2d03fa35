namespace Zumel.Tests.Soak;

/// <summary>Random play. All that differs from game to game follows from the seed, so that each can be played again.</summary>
internal static class RandomGame
{
    private const int MostGrowth = 150;         // MB
    private const int SandboxSeconds = 180;
    private const int TouchEvery = 8;           // games

    private static readonly string[] languages = ["ru", "en", "pt", "es", "tr", "id", "de", "pl"];

    /// <summary>Tells of each fault in a line, and of what was reached in the last one. True without a fault.</summary>
    public static bool Play(int seed, int minutes)
    {
        var faults = 0;
        var dice = new Dice(seed);
        Tally? tally = null;
        try
        {
            using var game = new TestGame(new() { Seed = seed, Language = dice.Pick(languages), Draws = false, Touch = seed % TouchEvery == 0 });
            tally = Tally.Begin();
            Intros.Allow();
            if (dice.Chance(0.3f)) FakeAdNetwork.Connect(new StandInAds());
            Prefs.Set("zumel.game.difficulty.v2", (int)dice.Pick(Enum.GetValues<GameDifficulty>()));
            if (dice.Chance(0.3f)) RememberPranks(but: dice.Pick(AchievementCatalog.PrankIds));
            var startsInMenu = dice.Chance(0.5f);
            Scenes.Load(startsInMenu ? "MainMenu" : "Daruz");
            game.Frames();

            var player = new RandomPlayer(game, dice, Tell);
            if (startsInMenu && dice.Chance(0.5f)) new Tinkerer(game, dice, Tell).Play(SandboxSeconds);
            else if (startsInMenu) player.Browse();
            player.Play(60);
            var before = GC.GetTotalMemory(forceFullCollection: true);
            player.Play(minutes * 60 - (float)Time.RealNow);
            var growth = (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6;
            if (growth > MostGrowth) Tell($"It holds {growth:0} MB more than after its first minute.");
        }
        catch (Exception e)
        {
            Tell($"At {Time.RealNow:0.0} s: {e}");
        }
        if (tally != null) Console.WriteLine(tally.Told);
        return faults == 0;

        void Tell(string fault)
        {
            faults++;
            Console.WriteLine(fault);
        }
    }

    /// <summary>He has played before.</summary>
    private static void RememberPranks(string but)
    {
        foreach (var id in AchievementCatalog.PrankIds)
            if (id != but) Prefs.Set(AchievementProgressManager.FlagKey(id), 1);
    }
}
