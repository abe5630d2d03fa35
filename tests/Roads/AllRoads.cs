using System.Collections.Concurrent;
using System.Globalization;
using Zumel.Tests.Run;
using Zumel.Tests.Soak;

namespace Zumel.Tests.Roads;

/// <summary>Plays the roads to the endings with many seeds, and tells how long each took and how many were won.</summary>
internal static class AllRoads
{
    public static readonly Road[] Endings =
    [
        new Brat(),
        new CarThief(),
        new GateCrasher(),
        new GoodSon(),
        new SnowmanMaker(),
    ];

    /// <summary>The roads and the difficulties, each a list with commas or "all"; how many seeds, and the first.</summary>
    public static int Run(string[] arguments)
    {
        var isAlone = arguments is ["--one", _, _, _, ..];
        if (isAlone) arguments = arguments[1..];
        var names = arguments is [not "all", ..] ? arguments[0].Split(',') : [.. Endings.Select(Name)];
        var levels = arguments is [_, not "all", ..] ? arguments[1].Split(',') : ["Normal", "Hard"];
        if (Names.HaveUnknown(names, Endings.Select(Name)) || Names.HaveUnknown(levels, Enum.GetNames<GameDifficulty>())) return 2;
        if (Names.HaveNoNumber(arguments.Skip(2).Take(isAlone ? 1 : 2))) return 2;
        if (isAlone) return Play(names[0], Enum.Parse<GameDifficulty>(levels[0]), Number(arguments[2]), arguments.Length > 3 ? arguments[3] : "ru");

        var seeds = Enumerable.Range(arguments.Length > 3 ? Number(arguments[3]) : 0, arguments.Length > 2 ? Number(arguments[2]) : 10);

        var games = names.SelectMany(name => levels.SelectMany(difficulty => seeds.Select(number => (name, difficulty, number))));
        var ends = new ConcurrentDictionary<(string, string, int), string>();
        var won = 0;
        Parallel.ForEach(games, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, game =>
        {
            if (PlayApart(game.name, game.difficulty, game.number, out var told)) Interlocked.Increment(ref won);
            ends[game] = told;
            Console.WriteLine($"{game.name} {game.difficulty} {game.number}: {told}");
        });

        foreach (var name in names)
            foreach (var difficulty in levels)
                Console.WriteLine($"{name}, {difficulty}: {string.Join(", ", seeds.Select(number => ends[(name, difficulty, number)].Split('\n')[0]))}");
        Console.WriteLine($"{won} won, {ends.Count - won} not. One alone: ./soak roads --one ROAD DIFFICULTY SEED [LANGUAGE]");
        return won == ends.Count ? 0 : 1;
    }

    private static bool PlayApart(string road, string difficulty, int seed, out string told)
    {
        var isWon = Apart.Play(["roads", "--one", road, difficulty, $"{seed}"], out told);
        if (isWon) told = told.Split('\n')[0];
        return isWon;
    }

    public static Road Named(string name) => Endings.First(road => Name(road) == name);

    private static int Play(string name, GameDifficulty difficulty, int seed, string language)
    {
        var road = Named(name);
        var isWon = false;
        var faults = new List<string>();
        var referee = new Referee(faults.Add);
        var diary = new Diary();
        try
        {
            using var game = new TestGame(Road.Options(seed, language));
            var result = road.Travel(game, difficulty, afterFrame: () =>
            {
                referee.Look();
                diary.Look();
            });
            isWon = result?.Ending == road.Ending;
            Console.WriteLine($"{(isWon ? "" : "lost after ")}{GameRunState.Active!.ElapsedSeconds:0} s");
        }
        catch (Exception e)
        {
            Console.WriteLine($"broke off: {e.Message}");
        }
        foreach (var line in faults.Concat(diary.Lines)) Console.WriteLine($"  {line}");
        return isWon && faults.Count == 0 ? 0 : 1;
    }

    private static string Name(Road road) => road.GetType().Name;
    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
