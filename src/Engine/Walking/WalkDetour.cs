namespace Zumel.Engine;

/// <summary>Leads a path round what stands on it and is not on the map, as a snowman.</summary>
internal sealed class WalkDetour(WalkMap map)
{
    private const float Reach = 3;              // m to a place on the map that is clear of all obstacles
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
        foreach (var (place, clearance) in obstacles)
            if (FindMeeting(path, place, clearance) is { } meets) isBent |= GoRound(path, meets, obstacles, areas);
        return isBent;
    }

    /// <summary>Leaves the path before what stands so many metres along it, and joins it again behind that.</summary>
    private bool GoRound(List<Vector3> path, float meets, ReadOnlySpan<(Vector3, float)> obstacles, int areas)
    {
        var leaves = FindClear(path, meets - Before, -WalkMap.Cell, obstacles);         // m along the path
        var joins = FindClear(path, meets, WalkMap.Cell, obstacles);
        var start = FindBeside(PlaceOn(path, leaves, out var corner), obstacles, areas, out var from);
        var end = FindBeside(PlaceOn(path, joins, out var cornerBehind), obstacles, areas, out _);
        if (start.IsNone || end.IsNone) return false;
        var first = Search(end, start, obstacles, areas);
        if (first.IsNone || first == end) return false;

        // Straight from the corner before, or from where he stands without a first step to beside him.
        var second = found[first.Cell].Next;
        if (leaves > 0) start = map.Nearest(path[corner - 1], Reach, areas, out from);
        else if (Sees(start, from, second, areas, slackToo: true)) first = second;
        path.RemoveRange(corner, cornerBehind - corner);
        Insert(path, corner, start, from, first, end, obstacles, areas);
        return true;
    }

    /// <summary>Puts the way that was found into the path. Of its cells only those become corners where it must turn.</summary>
    private void Insert(List<Vector3> path, int corner, WalkMap.Spot start, Vector3 from, WalkMap.Spot at, WalkMap.Spot end,
        ReadOnlySpan<(Vector3, float)> obstacles, int areas)
    {
        path.Insert(corner, map.Middle(at));
        while (at != end)
        {
            var before = at;
            at = found[at.Cell].Next;
            var place = map.Middle(at);
            if (LeadsTooNear(from, place, obstacles) || !Sees(start, from, at, areas, slackToo: false))
            {
                start = before;
                from = path[corner];
                path.Insert(++corner, place);
            }
            else path[corner] = place;
        }
    }

    private bool Sees(WalkMap.Spot at, Vector3 from, WalkMap.Spot to, int areas, bool slackToo) =>
        map.Sees(ref at, from, map.Middle(to), areas, slackToo);

    /// <summary>How many metres along the path it comes nearest to the obstacle; null when it keeps clear of it.</summary>
    private static float? FindMeeting(List<Vector3> path, Vector3 obstacle, float clearance)
    {
        var gone = 0f;
        for (var i = 1; i < path.Count; i++)
        {
            var way = path[i] - path[i - 1];
            if (LeadsTooNear(path[i - 1], path[i], obstacle, clearance))
                return gone + MathF.Min(Vector3.Dot(obstacle - path[i - 1], way.Flat.Normalized), way.Length());
            gone += way.Length();
        }
        return null;
    }

    /// <summary>From so many metres along the path on or back, where it is clear of all obstacles; or where it ends.</summary>
    private static float FindClear(List<Vector3> path, float along, float step, ReadOnlySpan<(Vector3, float)> obstacles)
    {
        for (; along > 0; along += step)
        {
            var place = PlaceOn(path, along, out _);
            if (place == path[^1] || !IsTooNear(place, obstacles, Beyond)) return along;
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

    /// <summary>The place itself, or the nearest one beside the obstacles that stand on it.</summary>
    public WalkMap.Spot FindBeside(Vector3 place, ReadOnlySpan<(Vector3, float)> obstacles, int areas, out Vector3 found) =>
        map.Nearest(place, Reach, areas, out found, obstacles: obstacles);

    public static bool IsTooNear(Vector3 place, ReadOnlySpan<(Vector3, float)> obstacles, float spare = 0)
    {
        foreach (var (obstacle, clearance) in obstacles)
            if ((place - obstacle).Flat.Length() < clearance + spare) return true;
        return false;
    }

    public static bool LeadsTooNear(Vector3 from, Vector3 to, ReadOnlySpan<(Vector3, float)> obstacles)
    {
        foreach (var (obstacle, clearance) in obstacles)
            if (LeadsTooNear(from, to, obstacle, clearance - Graze)) return true;
        return false;
    }

    /// <summary>Straight on, not back: whoever stands too near already may leave.</summary>
    private static bool LeadsTooNear(Vector3 from, Vector3 to, Vector3 obstacle, float clearance)
    {
        var way = (to - from).Flat;
        var ahead = (obstacle - from).Flat;
        var along = Vector3.Dot(ahead, way.Normalized);
        return along > 0 && (ahead - way.Normalized * MathF.Min(along, way.Length())).Length() < clearance;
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
                    if (isKnown || IsTooNear(place, obstacles)) continue;
                    found[next.Cell] = (total, at);
                    open.Enqueue(next, total + (goal - place).Flat.Length());
                }
        }
        return WalkMap.Spot.None;
    }
}
