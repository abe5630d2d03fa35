/*
 * Plays for the whole collection from the command line: Run checks the arguments, then plays one
 * Troublemaker for the named achievements or lets Complete go round the roads. Both go through
 * Play, which starts a new game on the shared folder, so that what was saved carries over, and
 * adds to timesEarned, coins and faults. Complete then holds these totals against one unlock each
 * and, in LookAtPages, against the pages of the menu. The exit code is 0 without faults, 1 with
 * some and 2 for bad arguments.
 */
using System.Diagnostics;
using System.Globalization;
using Zumel.Tests.Interface;
using Zumel.Tests.Run;
using Zumel.Tests.Soak;
using static Zumel.Tests.Interface.Visitor;

namespace Zumel.Tests.Roads;

/// <summary>
/// One player's way to all achievements and endings: run after run from the main menu, by keys and mouse alone. Only what
/// the game itself has saved is kept from one to the next. Each may be earned and paid only once.
/// </summary>
internal sealed class Collection(GameDifficulty difficulty, int seed) : IDisposable
{
    private const int MostRounds = 6;
    private const string Pictures = "shots";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private readonly int[] timesEarned = new int[AchievementCatalog.Count];
    private readonly List<string> faults = [];
    private int coins;                              // that his runs brought in, as their sheets said

    private bool IsComplete => timesEarned.All(times => times > 0);

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>Difficulty and first seed. With names of achievements after them, a single run for these, and all that befell him.</summary>
    public static int Run(string[] arguments)
    {
        if (Names.HaveUnknown(arguments.Take(1), Enum.GetNames<GameDifficulty>()) || Names.HaveNoNumber(arguments.Skip(1).Take(1))) return 2;
        if (Names.HaveUnknown(arguments.Skip(2), AchievementCatalog.Entries.Select(entry => entry.id))) return 2;

        var difficulty = arguments.Length > 0 ? Enum.Parse<GameDifficulty>(arguments[0]) : GameDifficulty.Normal;
        var seed = arguments.Length > 1 ? int.Parse(arguments[1], CultureInfo.InvariantCulture) : 0;
        using var collection = new Collection(difficulty, seed);
        if (arguments.Length > 2) Console.WriteLine(string.Join('\n', collection.Play(new Troublemaker(arguments[2..])).Lines));
        else collection.Complete();
        foreach (var fault in collection.faults) Console.WriteLine(fault);
        return collection.faults.Count == 0 ? 0 : 1;
    }

    private void Complete()
    {
        var watch = Stopwatch.StartNew();
        // The Troublemaker is made anew each round, because his spent patience and idle time last
        // as long as he does. The limit on rounds turns an achievement that stays out of reach
        // into a fault instead of an endless loop.
        for (var round = 0; round < MostRounds && !IsComplete; round++)
            foreach (var boy in (Road[])[new Troublemaker(), .. AllRoads.Endings])
                if (!IsComplete && IsWorthwhile(boy)) Play(boy);

        // Both 0 and 2 are faults: the one was missed, the other unlocked again in spite of the
        // save.
        for (var id = 0; id < timesEarned.Length; id++)
            if (timesEarned[id] != 1) faults.Add($"{AchievementCatalog.Entries[id].id} was earned {timesEarned[id]} times.");
        LookAtPages();
        Console.WriteLine($"{timesEarned.Count(times => times > 0)} of {AchievementCatalog.Count} achievements in {watch.Elapsed.TotalSeconds:0} s. "
            + $"The pages are in {Pictures}/.");
    }

    /// <summary>
    /// The Troublemaker has no ending, so he may always go again. A road to an ending is taken only
    /// until the achievement of that ending is earned.
    /// </summary>
    private bool IsWorthwhile(Road boy) => boy.Ending == EndingId.None || timesEarned[EndingCatalog.AchievementIndex(boy.Ending)] == 0;

    private Diary Play(Road boy)
    {
        // Put together before seed++ below, so the name carries the seed that this run is played
        // with.
        var name = $"{boy.GetType().Name} {seed}";
        var referee = new Referee(fault => faults.Add($"{name}: {fault}"));
        var diary = new Diary();
        var earned = new List<string>();
        using var game = new TestGame(Road.Options(seed++) with { Folder = folder.FullName });
        AchievementSystem.Unlocked.Add(number =>
        {
            var id = AchievementCatalog.Entries[number].id;
            timesEarned[number]++;
            earned.Add(id);
            diary.Write(id);
        });
        var result = boy.Travel(game, difficulty, afterFrame: () =>
        {
            referee.Look();
            diary.Look();
        });
        var run = GameRunState.Active!;
        coins += run.CoinsEarned;
        Console.WriteLine($"{name}, {run.ElapsedSeconds:0} s{(result == null ? "" : $", {result.Ending}")}: {string.Join(", ", earned)}");
        return diary;
    }

    /// <summary>As the player does when he starts the game once more.</summary>
    private void LookAtPages()
    {
        using var game = new TestGame(Road.Options(seed) with { Folder = folder.FullName, Draws = true });
        // An achievement counts once here, however often it was earned, so a second payment would
        // make the wallet differ from this sum.
        var wallet = coins + timesEarned.Count(times => times > 0) * RunCoins.Achievement;
        Directory.CreateDirectory(Pictures);
        game.Draws = false;
        game.Frames(2);
        Open("Достижения", $"{AchievementCatalog.Count}");
        Open("Концовки", $"{EndingCatalog.Count}");
        game.Press(Key.Escape);
        game.Seconds(0.5f);
        Open("Гардероб", $"{wallet}");

        void Open(string page, string number)
        {
            game.Click(page);
            game.Seconds(1);
            game.Draws = true;
            game.Frames(2);
            game.Picture($"{Pictures}/{page}.png");
            game.Draws = false;
            // Noted and not thrown, so that the remaining pages are still opened.
            if (!Reads(number)) faults.Add($"The page \"{page}\" does not show {number}.");
        }
    }
}
