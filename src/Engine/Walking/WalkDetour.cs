namespace Zumel.Engine;

/// <summary>Leads round what stands on a path and is not on the map, as somebody who waits there.</summary>
internal sealed class WalkDetour(WalkMap map)
{
    private const float Reach = 1;              // m to the map: between its corners a path does not follow every hump
    private const float Beyond = 0.3f;          // m: so far behind the obstacle the detour may join the path again
    private const float Graze = 0.1f;           // m: so much nearer a straight part of the detour may pass it
    private const int Stride = 2;               // cells: what bars the way is always wider
    private const int MostCells = 4000;         // then there is no room near by

    private readonly Dictionary<int, (float Length, WalkMap.Spot Next)> found = [];
    private readonly PriorityQueue<WalkMap.Spot, float> open = new();

    /// <summary>Leads the path round all obstacles; false when it keeps clear of them, or there is no room beside them.</summary>
    public bool Bend(List<Vector3> path, ReadOnlySpan<(Vector3 Place, float Clearance)> obstacles, int areas)
    {
        var isBent = false;
        foreach (var (place, clearance) in obstacles) isBent |= Bend(path, place, clearance, obstacles, areas);
        return isBent;
    }

    private bool Bend(List<Vector3> path, Vector3 obstacle, float clearance, ReadOnlySpan<(Vector3, float)> all, int areas)
    {
        if (Behind(path, obstacle, clearance, all, out var onwards) is not { } behind) return false;
        var start = map.Nearest(OffObstacle(path[0], obstacle, clearance), Reach, areas, out var from);
        var end = map.Nearest(behind, Reach, areas, out _);
        if (start.IsNone || end.IsNone) return false;
        var at = Search(end, start, all, areas);
        if (at.IsNone || at == end) return false;

        at = found[at.Cell].Next;
        var corner = 1;
        path.RemoveRange(corner, onwards - corner);
        path.Insert(corner, map.Middle(at));
        while (at != end)
        {
            var last = at;
            at = found[at.Cell].Next;
            var place = map.Middle(at);
            var begin = start;
            if (!PassesAny(from, place, all) && map.Sees(ref begin, from, place, areas, slackToo: false))
            {
                path[corner] = place;
                continue;
            }
            start = last;
            from = path[corner];
            path.Insert(++corner, place);
        }
        return true;
    }

    /// <summary>Whoever stands too near already sets out from a little farther off.</summary>
    private static Vector3 OffObstacle(Vector3 place, Vector3 obstacle, float clearance)
    {
        var away = (place - obstacle).Flat;
        return place + away.Normalized * MathF.Max(0, clearance + WalkMap.Cell - away.Length());
    }

    /// <summary>Where the path has got past the obstacle, and its next corner from there.</summary>
    private static Vector3? Behind(List<Vector3> path, Vector3 obstacle, float clearance, ReadOnlySpan<(Vector3, float)> all, out int next)
    {
        var isPassing = false;
        for (next = 1; next < path.Count; next++)
        {
            var from = path[next - 1];
            if (!isPassing && !Passes(from, path[next], obstacle, clearance)) continue;
            isPassing = true;
            var length = Vector3.Distance(from, path[next]);
            for (var gone = 0f; gone < length; gone += WalkMap.Cell)
            {
                var place = Maths.Towards(from, path[next], gone);
                if (!IsNearAny(place, all, Beyond) && Vector3.Dot((place - obstacle).Flat, path[next] - from) > 0) return place;
            }
        }
        next = path.Count - 1;
        return isPassing ? OffObstacle(path[^1], obstacle, clearance) : null;
    }

    /// <summary>Whether somebody who goes straight on comes so near to the obstacle. Who only leaves it does not.</summary>
    private static bool Passes(Vector3 from, Vector3 to, Vector3 obstacle, float clearance)
    {
        var way = (to - from).Flat;
        var ahead = (obstacle - from).Flat;
        var along = Vector3.Dot(ahead, way.Normalized);
        return along > 0 && (ahead - way.Normalized * MathF.Min(along, way.Length())).Length() < clearance;
    }

    private static bool PassesAny(Vector3 from, Vector3 to, ReadOnlySpan<(Vector3, float)> obstacles)
    {
        foreach (var (obstacle, clearance) in obstacles)
            if (Passes(from, to, obstacle, clearance - Graze)) return true;
        return false;
    }

    private static bool IsNearAny(Vector3 place, ReadOnlySpan<(Vector3, float)> obstacles, float spare)
    {
        foreach (var (obstacle, clearance) in obstacles)
            if ((place - obstacle).Flat.Length() < clearance + spare) return true;
        return false;
    }

    /// <summary>Back from the end, so that each cell knows which one comes next. It ends beside the start.</summary>
    private WalkMap.Spot Search(WalkMap.Spot end, WalkMap.Spot start, ReadOnlySpan<(Vector3, float)> obstacles, int areas)
    {
        found.Clear();
        open.Clear();
        var goal = map.Middle(start);
        found[end.Cell] = (0, end);
        open.Enqueue(end, 0);
        while (open.TryDequeue(out var at, out _) && found.Count < MostCells)
        {
            if (Math.Abs(at.X - start.X) < Stride && Math.Abs(at.Z - start.Z) < Stride) return at;
            var length = found[at.Cell].Length;
            for (var x = -1; x <= 1; x++)
                for (var z = -1; z <= 1; z++)
                {
                    // Always the same cells, or a narrow gap would be open from one end and shut from another.
                    var toX = (at.X / Stride + x) * Stride - at.X;
                    var toZ = (at.Z / Stride + z) * Stride - at.Z;
                    var next = map.Next(at, toX, toZ);
                    if (next.IsNone || map.FieldOf[next.Cell] == WalkMap.Slack || !map.Allows(next.Cell, areas)) continue;
                    var place = map.Middle(next);
                    var total = length + WalkMap.Cell * MathF.Sqrt(toX * toX + toZ * toZ);
                    var isKnown = found.TryGetValue(next.Cell, out var known) && known.Length <= total;
                    if (isKnown || IsNearAny(place, obstacles, spare: 0)) continue;
                    found[next.Cell] = (total, at);
                    open.Enqueue(next, total + (goal - place).Flat.Length());
                }
        }
        return WalkMap.Spot.None;
    }
}
