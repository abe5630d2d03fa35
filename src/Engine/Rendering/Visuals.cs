using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>All that can be seen now.</summary>
internal static class Visuals
{
    private static readonly List<Visual> all = [];

    /// <summary>Grows when something comes or goes: what was drawn once and kept is out of date.</summary>
    public static int Changes { get; private set; }

    public static ReadOnlySpan<Visual> All => CollectionsMarshal.AsSpan(all);

    public static void Add(Visual visual)
    {
        visual.Place = all.Count;
        all.Add(visual);
        Changes++;
    }

    public static void Remove(Visual visual)
    {
        var last = all[^1];
        (all[visual.Place], last.Place) = (last, visual.Place);
        all.RemoveAt(all.Count - 1);
        visual.Place = -1;
        Changes++;
    }
}
