namespace Zumel.Engine;

/// <summary>Leads round what stands on a path and is not on the map, as somebody who waits there.</summary>
internal sealed class WalkDetour(WalkMap map)
{
    private const float Reach = 1;              // m to the map: between its corners a path does not follow every hump
    private const float Before = 10;            // m: so far before the obstacle the detour leaves the path
    private const float Beyond = 0.3f;          // m: so far behind the obstacle it may join the path again
    private const float Graze = 0.1f;           // m: so much nearer a straight part of the detour may pass it
    private const int Stride = 2;               // cells: what bars the way is wider, but for its corners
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
        if (Reaches(path, obstacle, clearance) is not { } reached) return false;
        var leaves = NextClear(path, reached - Before, -WalkMap.Cell, all);
        var joins = NextClear(path, reached, WalkMap.Cell, all);
        var start = map.Nearest(OffObstacles(PlaceOn(path, leaves, out var corner), all), Reach, areas, out var from);
        var end = map.Nearest(OffObstacles(PlaceOn(path, joins, out var onwards), all), Reach, areas, out _);
        if (start.IsNone || end.IsNone) return false;
        var at = Search(end, start, all, areas);
        if (at.IsNone || at == end) return false;

        // Straight from the corner before, or from where he stands without a first step to beside him.
        if (leaves > 0) start = map.Nearest(path[corner - 1], Reach, areas, out from);
        else if (Sees(start, from, found[at.Cell].Next, areas, slackToo: true)) at = found[at.Cell].Next;
        path.RemoveRange(corner, onwards - corner);
        path.Insert(corner, map.Middle(at));
        while (at != end)
        {
            var last = at;
            at = found[at.Cell].Next;
            var place = map.Middle(at);
            if (!PassesAny(from, place, all) && Sees(start, from, at, areas, slackToo: false))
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

    private bool Sees(WalkMap.Spot at, Vector3 from, WalkMap.Spot to, int areas, bool slackToo) =>
        map.Sees(ref at, from, map.Middle(to), areas, slackToo);

    /// <summary>How far along the path it comes nearest to the obstacle; null when it keeps clear of it.</summary>
    private static float? Reaches(List<Vector3> path, Vector3 obstacle, float clearance)
    {
        var gone = 0f;
        for (var i = 1; i < path.Count; i++)
        {
            var way = path[i] - path[i - 1];
            if (Passes(path[i - 1], path[i], obstacle, clearance))
                return gone + MathF.Min(Vector3.Dot(obstacle - path[i - 1], way.Flat.Normalized), way.Length());
            gone += way.Length();
        }
        return null;
    }

    /// <summary>From so many metres along the path on or back, where it keeps clear of all obstacles; or where it ends.</summary>
    private static float NextClear(List<Vector3> path, float along, float step, ReadOnlySpan<(Vector3, float)> all)
    {
        for (; along > 0; along += step)
        {
            var place = PlaceOn(path, along, out _);
            if (place == path[^1] || !IsNearAny(place, all, Beyond)) return along;
        }
        return 0;
    }

    /// <summary>So many metres along the path, and its next corner from there.</summary>
    private static Vector3 PlaceOn(List<Vector3> path, float along, out int next)
    {
        for (next = 1; next < path.Count - 1; next++)
        {
            var length = Vector3.Distance(path[next - 1], path[next]);
            if (along < length) break;
            along -= length;
        }
        return Maths.Towards(path[next - 1], path[next], along);
    }

    /// <summary>Whoever stands too near already sets out from a little farther off.</summary>
    public static Vector3 OffObstacles(Vector3 place, ReadOnlySpan<(Vector3, float)> obstacles)
    {
        foreach (var (obstacle, clearance) in obstacles)
        {
            var away = (place - obstacle).Flat;
            place += away.Normalized * MathF.Max(0, clearance + WalkMap.Cell - away.Length());
        }
        return place;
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
                    var isOverCorner = map.Next(at, toX / Stride, toZ / Stride).IsNone;
                    if (next.IsNone || isOverCorner || map.FieldOf[next.Cell] == WalkMap.Slack || !map.Allows(next.Cell, areas)) continue;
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
