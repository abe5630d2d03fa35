namespace Zumel.Tests.Soak;

/// <summary>How errands went, as tables for a document: a row for each place, a column for each errand.</summary>
internal static class ErrandTables
{
    /// <summary>Seconds of script / person / newcomer. What is too late stands out.</summary>
    public static void PrintTimes(List<ErrandTimes> all)
    {
        var errands = CalledBoy.Errands.Where(errand => all.Exists(times => times.Errand == errand)).ToList();
        Console.WriteLine($"| from | {string.Join(" | ", errands.Select(errand => $"{errand}, {Of(errand).First().Limit:0.#} s"))} |");
        Console.WriteLine("|-|" + string.Concat(errands.Select(_ => "-|")));
        foreach (var place in CalledBoy.Places)
            Console.WriteLine($"| {place} | {string.Join(" | ", errands.Select(errand => Cell(Of(errand).FirstOrDefault(times => times.From == place))))} |");
        Console.WriteLine($"| in time, of {CalledBoy.Places.Count()} | {string.Join(" | ", errands.Select(InTime))} |");

        IEnumerable<ErrandTimes> Of(string errand) => all.Where(times => times.Errand == errand);

        string InTime(string errand) =>
            $"{Count(errand, times => times.Script)}/{Count(errand, times => times.Person)}/{Count(errand, times => times.Newcomer)}";

        int Count(string errand, Func<ErrandTimes, float> who) => Of(errand).Count(times => who(times) <= times.Limit);
    }

    private static string Cell(ErrandTimes? times)
    {
        if (times == null) return "";
        return string.Join('/', new[] { times.Script, times.Person, times.Newcomer }.Select(took => took <= times.Limit ? $"{took:0}" : $"**{took:0}**"));
    }

    public static void PrintLate(List<LateErrand> all)
    {
        Console.WriteLine($"{all.Count} errands: {all.Count(errand => errand.IsTaken)} taken, {all.Count(errand => errand.IsSlapped)} slapped, "
            + $"{all.Count(errand => errand is { IsTaken: false, IsSlapped: false })} neither");
    }
}
