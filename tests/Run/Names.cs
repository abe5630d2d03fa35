using System.Globalization;

namespace Zumel.Tests.Run;

/// <summary>What is asked for on a command line.</summary>
internal static class Names
{
    /// <summary>Whoever misspells one is told what there is, and not that all is well.</summary>
    /// <param name="inPart">A piece of a name is enough.</param>
    public static bool HaveUnknown(IEnumerable<string> wanted, IEnumerable<string> known, bool inPart = false)
    {
        var unknown = wanted.FirstOrDefault(word => !known.Any(name => inPart ? name.Contains(word) : name == word));
        if (unknown != null) Console.Error.WriteLine($"\"{unknown}\" is unknown. There are: {string.Join(", ", known)}.");
        return unknown != null;
    }

    /// <summary>The same where numbers are asked for.</summary>
    public static bool HaveNoNumber(IEnumerable<string> wanted)
    {
        var wrong = wanted.FirstOrDefault(word => !int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out _));
        if (wrong != null) Console.Error.WriteLine($"\"{wrong}\" is no whole number.");
        return wrong != null;
    }
}
