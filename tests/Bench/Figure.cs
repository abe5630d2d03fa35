using System.Globalization;

namespace Zumel.Tests.Bench;

/// <summary>A line of the benchmark. The worst of many also says where it was found.</summary>
internal sealed record Figure(string Name, double Value, string Unit, string Where = "")
{
    private const string Remark = "  # ";

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name} {Value:0.##} {Unit}{(Where == "" ? "" : Remark)}{Where}");

    public static Figure Parse(string line)
    {
        var halves = line.TrimEnd().Split(Remark);
        var words = halves[0].Split(' ');
        return new(words[0], double.Parse(words[1], CultureInfo.InvariantCulture), words[2], halves.Length > 1 ? halves[1] : "");
    }
}
