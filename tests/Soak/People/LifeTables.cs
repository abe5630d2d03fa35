namespace Zumel.Tests.Soak;

/// <summary>What became of many boys, as tables for a document: a row for each boy, a column for each difficulty.</summary>
internal static class LifeTables
{
    private const double FiveMinutes = 300;
    private const double TenMinutes = 600;

    /// <summary>The first life lost (median); lives lost after 5 / 10 minutes.</summary>
    public static void PrintQuiet(List<Life> all)
    {
        Print(all, lives =>
        {
            var firsts = lives.Select(life => life.Catches.Count > 0 ? life.Catches[0].At : double.PositiveInfinity).Order().ToList();
            var median = firsts[firsts.Count / 2];
            return $"{(double.IsFinite(median) ? $"{median:0} s" : "none")}; "
                + $"{lives.Average(life => life.LivesLost(FiveMinutes)):0.0} / {lives.Average(life => life.LivesLost(TenMinutes)):0.0}";
        });
    }

    /// <summary>Won, time, lives lost.</summary>
    public static void PrintRoads(List<Life> all)
    {
        Print(all, lives =>
        {
            var won = lives.Where(life => life.End == Life.Won).ToList();
            var seconds = won.Count > 0 ? won.Average(life => life.Seconds) : 0;
            return $"{won.Count} of {lives.Count}, {seconds:0} s, {lives.Average(life => life.Catches.Count):0.0}";
        });
    }

    private static void Print(List<Life> all, Func<List<Life>, string> sum)
    {
        var levels = all.Select(life => life.Difficulty).Distinct().Order().ToList();
        Console.WriteLine($"| he | {string.Join(" | ", levels)} | caught for |");
        Console.WriteLine("|-|" + string.Concat(levels.Select(_ => "-|")) + "-|");
        foreach (var boy in all.GroupBy(life => life.Who).OrderBy(boy => boy.Key))
        {
            var cells = levels.Select(level => boy.Where(life => life.Difficulty == level).ToList()).Select(lives => lives.Count > 0 ? sum(lives) : "");
            Console.WriteLine($"| {boy.Key} | {string.Join(" | ", cells)} | {Reasons(boy)} |");
        }
        var catches = all.SelectMany(life => life.Catches).ToList();
        Console.WriteLine($"\n{catches.Count} catches, {catches.Count(caught => !caught.IsTold)} of them untold: {Reasons(all)}");
    }

    private static string Reasons(IEnumerable<Life> lives) => string.Join(", ", lives.SelectMany(life => life.Catches)
        .GroupBy(caught => caught.Why).OrderByDescending(reason => reason.Count()).Select(reason => $"{reason.Key} {reason.Count()}"));
}
