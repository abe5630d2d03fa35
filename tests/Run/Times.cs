using System.Globalization;

namespace Zumel.Tests.Run;

/// <summary>How long each class took when it last ran, kept beside the program.</summary>
internal sealed class Times
{
    private static readonly string file = Path.Combine(AppContext.BaseDirectory, "times.txt");
    private readonly Dictionary<string, float> seconds = [];

    public static Times Read()
    {
        var times = new Times();
        if (File.Exists(file))
            foreach (var line in File.ReadLines(file))
                if (line.Split(' ') is [var name, var text] && float.TryParse(text, CultureInfo.InvariantCulture, out var time)) times.seconds[name] = time;
        return times;
    }

    /// <summary>An unknown class may be a long one.</summary>
    public float Of(string name) => seconds.GetValueOrDefault(name, float.MaxValue);

    public IEnumerable<(string Class, float Seconds)> Longest(List<string> classes, int count) =>
        seconds.Where(t => classes.Contains(t.Key)).OrderByDescending(t => t.Value).Take(count).Select(t => (t.Key.Split('.')[^1], t.Value));

    public void Write(IEnumerable<Result> results)
    {
        foreach (var tests in results.GroupBy(r => r.Class)) seconds[tests.Key] = tests.Sum(t => t.Seconds);
        File.WriteAllLines(file, seconds.Select(t => string.Create(CultureInfo.InvariantCulture, $"{t.Key} {t.Value:0.00}")));
    }
}
