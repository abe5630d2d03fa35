namespace Zumel.Interface;

/// <summary>Shares and times, written alike on every machine and without garbage.</summary>
internal static class NumberText
{
    private static readonly string[] percents = [.. Enumerable.Range(0, 101).Select(percent => percent + "%")];

    /// <summary>"45%"; a half goes to its even neighbour.</summary>
    public static string Percent(float share) => percents[(int)MathF.Round(Math.Clamp(share, 0, 1) * 100)];

    /// <summary>"1:16".</summary>
    public static string Timer(float seconds)
    {
        var (minutes, rest) = Math.DivRem(WholeSeconds(seconds), 60);
        return $"{minutes}:{rest:00}";
    }

    /// <summary>Seconds that are left, as a countdown shows them.</summary>
    public static int WholeSeconds(float seconds) => (int)MathF.Ceiling(MathF.Max(0, seconds));
}
