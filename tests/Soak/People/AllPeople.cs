/*
 * Plays games in processes of their own and gathers what they measured into a table. Run checks
 * the arguments, lists the games that the table needs and hands them to PlayAll, which has Apart
 * start a process for each. That process comes in through Run as well, leaves it at the first
 * branch, and PlayOne returns its result as a line of JSON. The parent reads the line back, so a
 * game reaches the table only as text.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using Zumel.Tests.Roads;
using Zumel.Tests.Run;

namespace Zumel.Tests.Soak;

/// <summary>
/// How the game treats people who are not scripts. Each of the five tables is made of many games, each in a process of its own.
/// </summary>
internal static class AllPeople
{
    private const string OneGame = "--one";

    /// <summary>Each table, and who or what may go into it.</summary>
    private static readonly Dictionary<string, string[]> tables = new()
    {
        ["errands"] = CalledBoy.Errands,
        ["late"] = [.. CalledBoy.Errands.Where(CanBeLate)],
        ["quiet"] = [.. QuietBoy.All.Keys],
        ["roads"] = [.. AllRoads.Endings.Select(road => road.GetType().Name)],
        ["rooms"] = [.. RoomChase.Rooms],
    };

    /// <summary>The table, and what goes into it: lists with commas, or "all".</summary>
    public static int Run(string[] arguments)
    {
        // PlayAll made these arguments, so the checks below are passed over. The result has to be
        // the last line written, for the parent looks for it there.
        if (arguments is [OneGame, .. var game])
        {
            Console.WriteLine(PlayOne(game));
            return 0;
        }
        var table = arguments.FirstOrDefault("");
        // Without arguments the table is "", which is no key. This must come before tables[table],
        // which throws on an unknown one.
        if (Names.HaveUnknown([table], tables.Keys)) return 2;
        var names = Chosen(1, tables[table]);
        // For the levels "all" means this list, so errands, late and rooms are played on Normal
        // unless another level is named.
        var levels = Chosen(2, table is "quiet" or "roads" ? ["Easy", "Normal", "Hard"] : ["Normal"]);
        if (Names.HaveUnknown(names, tables[table]) || Names.HaveUnknown(levels, Enum.GetNames<GameDifficulty>())) return 2;
        if (Names.HaveNoNumber(arguments.Skip(3))) return 2;

        switch (table)
        {
            case "errands":
                ErrandTables.PrintTimes(PlayAll<ErrandTimes>(table, Calls()));
                return 0;
            case "late":
                ErrandTables.PrintLate(PlayAll<LateErrand>(table, Calls()));
                return 0;
            case "quiet":
                LifeTables.PrintQuiet(PlayAll<Life>(table, Lives()));
                return 0;
            case "rooms":
                RoomChances.Print(PlayAll<RoomChances>(table, Chases()));
                return 0;
            default:
                LifeTables.PrintRoads(PlayAll<Life>(table, Lives()));
                return 0;
        }

        // The parts stand in the order in which PlayOne's patterns take them apart: change both
        // together.
        IEnumerable<string[]> Calls() =>
            from errand in names from place in CalledBoy.Places from level in levels select new[] { errand, place, level };

        // The fourth argument is how many seeds, the fifth the first of them: "quiet all all 3 10"
        // plays 10, 11 and 12.
        IEnumerable<string[]> Lives() =>
            from seed in Enumerable.Range(Number(4, 0), Number(3, 5)) from level in levels from boy in names select new[] { boy, level, $"{seed}" };

        // Here the number of chases goes along as an argument, and one process plays them all,
        // instead of a process for each seed.
        IEnumerable<string[]> Chases() =>
            from room in names from door in RoomChase.DoorsOf(room) from before in RoomChase.PlacesBefore(door) from level in levels
            select new[] { room, door, Write(before), level, $"{Number(3, 14)}", $"{Number(4, 0)}" };

        string[] Chosen(int place, string[] all) =>
            arguments.Length > place && arguments[place] != "all" ? arguments[place].Split(',') : all;

        int Number(int place, int usual) => arguments.Length > place ? int.Parse(arguments[place], CultureInfo.InvariantCulture) : usual;
    }

    /// <summary>He brings a tool to the garage or not at all, and the laptop stays where it is.</summary>
    private static bool CanBeLate(string errand) => errand is not (CalledBoy.Tool or nameof(CareTaskKind.Virus));

    private static List<T> PlayAll<T>(string table, IEnumerable<string[]> games)
    {
        // Several threads add to it as their games end, so the results don't keep the order of the
        // list.
        var results = new ConcurrentBag<T>();
        Parallel.ForEach(games, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, game =>
        {
            var isPlayed = Apart.Play(["people", OneGame, table, .. game], out var told);
            // What a game wrote before its last line, such as Live's diary, is skipped. The text
            // must not end in a line break, or the last piece would be empty and could not be
            // read.
            var result = isPlayed ? JsonSerializer.Deserialize<T>(told.Split('\n')[^1]) : default;
            if (result != null) results.Add(result);
            Console.WriteLine(result != null ? $"{result}" : $"{string.Join(' ', game)} broke off: {told}");
        });
        Console.WriteLine();
        return [.. results];
    }

    private static string PlayOne(string[] game) => game switch
    {
        ["errands", var errand, var from, var level] => Write(CalledBoy.Measure(errand, from, Enum.Parse<GameDifficulty>(level))),
        ["late", var errand, var from, var level] => Write(CalledBoy.ComeLate(errand, from, Enum.Parse<GameDifficulty>(level))),
        ["quiet", var boy, var level, var seed] => Live(QuietBoy.All[boy](Number(seed)), boy, level, Number(seed)),
        ["rooms", var room, var door, var before, var level, var chases, var seed] =>
            Write(RoomChances.Measure(
                room, door, JsonSerializer.Deserialize<float>(before), Enum.Parse<GameDifficulty>(level), Number(chases), Number(seed))),
        ["roads", var boy, var level, var seed] => Live(AllRoads.Named(boy), boy, level, Number(seed)),
        _ => throw new ArgumentException("There is no such game: " + string.Join(' ', game)),
    };

    private static string Live(Road road, string name, string level, int seed)
    {
        var difficulty = Enum.Parse<GameDifficulty>(level);
        var diary = new Diary();
        var witness = new Witness(diary);
        var seconds = 0.0;
        string end;
        try
        {
            using var game = new TestGame(Road.Options(seed));
            var result = road.Travel(game, difficulty, new Human(game, Look).Live);
            // Read here because the game is disposed at the end of the try.
            seconds = GameRunState.Active!.ElapsedSeconds;
            if (result != null) end = result.Ending == road.Ending ? Life.Won : $"{result.Ending}";
            else end = GameRunState.Active.IsDefeated ? "defeated" : "time up";
        }
        catch (Exception e)
        {
            // The exception becomes the game's end, so its diary and catches still reach the
            // parent. The seconds stay 0 if Travel threw.
            end = "broke off: " + e.Message.ReplaceLineEndings(" ");
        }
        foreach (var line in diary.Lines) Console.WriteLine(line);
        return Write(new Life(name, difficulty, seed, end, seconds, witness.Catches));

        void Look()
        {
            diary.Look();
            witness.Look();
        }
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    private static string Write<T>(T result) => JsonSerializer.Serialize(result);
}
