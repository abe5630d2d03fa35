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
}
