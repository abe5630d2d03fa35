namespace Zumel.Engine;

/// <summary>Finds ways on foot.</summary>
public static class Walking
{
    private const float FromReach = 1.5f;       // m that the start may lie beside the map
    private const float ToReach = 2;            // m that the goal may

    private static readonly List<WalkMap> maps = [];
    private static int open = -1;               // areas

    /// <summary>Grows with every change of the maps.</summary>
    internal static int Changes { get; private set; }

    public static void Add(WalkMap map)
    {
        if (!maps.Contains(map)) maps.Add(map);
        Changes++;
    }

    public static void Remove(WalkMap map)
    {
        maps.Remove(map);
        Changes++;
    }

    /// <summary>Nobody finds a way through a closed area.</summary>
    public static void Close(int area, bool closed = true)
    {
        if (closed) open &= ~(1 << area);
        else open |= 1 << area;
    }

    internal static void Clear()
    {
        maps.Clear();
        open = -1;
        Changes++;
    }

    public static bool Nearest(Vector3 point, float within, out Vector3 found, int areas = -1) => !Nearest(point, within, areas, out found, out _).IsNone;

    internal static WalkMap.Spot Nearest(Vector3 point, float within, int areas, out Vector3 found, out WalkMap? map, bool slackToo = false)
    {
        var best = WalkMap.Spot.None;
        found = point;
        map = null;
        foreach (var candidate in maps)
        {
            var spot = candidate.Nearest(point, within, areas & open, out var place, slackToo);
            if (spot.IsNone || map != null && Vector3.Distance(place, point) >= Vector3.Distance(found, point)) continue;
            best = spot;
            found = place;
            map = candidate;
        }
        return best;
    }

    /// <summary>The height of the map straight above or below a point; null when it is not so near.</summary>
    public static float? Floor(Vector3 point, float within)
    {
        foreach (var map in maps)
        {
            var (x, z) = map.ColumnAt(point);
            if (x >= 0 && z >= 0 && x < map.Across && z < map.Along && map.Level(x, z, point.Y, within) is { IsNone: false } spot) return map.HeightAt(spot, point);
        }
        return null;
    }

    public static PathStatus Find(Vector3 from, Vector3 to, WalkPath path, int areas = -1)
    {
        path.Clear();
        var start = Nearest(from, FromReach, areas, out var at, out var map);
        if (map == null) return PathStatus.None;
        var end = map.Nearest(to, ToReach, areas & open, out var goal);
        if (end.IsNone) end = map.Nearest(to, ToReach, -1, out goal);      // in a closed area: as near as it gets
        if (end.IsNone) return PathStatus.None;
        return path.Status = map.Search.Find(start, at, end, goal, areas & open, path.Points);
    }

    /// <summary>Whether one could walk so many metres away from a point, in this direction, if a round obstacle stood there.</summary>
    public static bool GetsAway(Vector3 from, Vector3 ahead, float distance, Vector3 obstacle, float clearance)
    {
        var start = Nearest(from, FromReach, -1, out _, out var map);
        return map == null || map.Flood.GetsAway(start, ahead, distance, obstacle, clearance);
    }

    /// <summary>Leads a path round the obstacles that stand on it; false when none does, or there is no room beside them.</summary>
    public static bool Bend(WalkPath path, ReadOnlySpan<(Vector3 Place, float Clearance)> obstacles, int areas = -1)
    {
        if (path.Points.Count < 2 || obstacles.IsEmpty) return false;
        Nearest(path.Points[0], FromReach, areas, out _, out var map);
        return map?.Detour.Bend(path.Points, obstacles, areas & open) ?? false;
    }

    /// <summary>The lengths of the ways to many points, with one search. Infinite: there is none.</summary>
    public static void Lengths(Vector3 from, ReadOnlySpan<Vector3> to, Span<float> lengths, int areas = -1)
    {
        lengths[..to.Length].Fill(float.PositiveInfinity);
        var start = Nearest(from, FromReach, areas, out var at, out var map);
        if (map == null) return;
        var ends = new (WalkMap.Spot, Vector3)[to.Length];
        for (var i = 0; i < to.Length; i++) ends[i] = (map.Nearest(to[i], ToReach, areas & open, out var goal), goal);
        map.Search.Lengths(start, at, ends, lengths, areas & open);
    }
}
