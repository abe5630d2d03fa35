using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>All that can be seen now.</summary>
internal static class Visuals
{
    private const float Large = 1.5f;           // metres
    private static readonly List<Visual> all = [];

    /// <summary>Grows when something large comes or goes: shadows that were drawn once and kept are out of date.</summary>
    public static int Changes { get; private set; }

    /// <summary>The same for walls and furniture that hold the light of their room.</summary>
    public static int RoomChanges { get; private set; }

    public static ReadOnlySpan<Visual> All => CollectionsMarshal.AsSpan(all);

    public static void Add(Visual visual)
    {
        visual.Place = all.Count;
        all.Add(visual);
        Note(visual);
    }

    public static void Remove(Visual visual)
    {
        var last = all[^1];
        all[visual.Place] = last;
        last.Place = visual.Place;
        all.RemoveAt(all.Count - 1);
        visual.Place = -1;
        Note(visual);
    }

    private static void Note(Visual visual)
    {
        if (visual is not MeshVisual { CastsShadow: true, Mesh: { } mesh }) return;
        if ((mesh.Bounds.Size * visual.Object.WorldScale).Length() < Large) return;
        Changes++;
        foreach (var material in visual.Materials)
            if (material.Shader == "baked") { RoomChanges++; return; }
    }
}
