namespace Zumel.Engine;

/// <summary>Leads round something that stands on a path and is not on the map, as somebody who waits there.</summary>
internal sealed class WalkDetour(WalkMap map)
{
    private const float Beyond = 0.3f;          // m: so far behind the obstacle the detour may join the path again
    private const float Graze = 0.1f;           // m: so much nearer a straight part of the detour may pass it
    private const int MostCells = 4000;         // then there is no room near by

    private readonly Dictionary<int, (float Length, WalkMap.Spot Next)> found = [];
    private readonly PriorityQueue<WalkMap.Spot, float> open = new();

    /// <summary>Where to go first; null when the path keeps clear of the obstacle, or there is no room beside it.</summary>
    public Vector3? Find(List<Vector3> path, Vector3 obstacle, float clearance, int areas)
    {
        if (Behind(path, obstacle, clearance) is not { } behind) return null;
        var start = map.Nearest(path[0], WalkMap.Step, areas, out var from);
        var end = map.Nearest(behind, WalkMap.Step, areas, out _);
        if (start.IsNone || end.IsNone) return null;
        var room = MathF.Min(clearance, (from - obstacle).Flat.Length() - WalkMap.Cell);      // he may touch it already
        if (!Search(end, start, obstacle, room, areas)) return null;

        Vector3? first = null;
        for (var at = start; at != end;)
        {
            at = found[at.Cell].Next;
            var place = map.Middle(at);
            var begin = start;
            if (first != null && (Passes(from, place, obstacle, room - Graze) || !map.Sees(ref begin, from, place, areas, slackToo: true))) break;
            first = place;
        }
        return first;
    }

    /// <summary>Where the path has got past the obstacle.</summary>
    private static Vector3? Behind(List<Vector3> path, Vector3 obstacle, float clearance)
    {
        var isPassing = false;
        for (var i = 1; i < path.Count; i++)
        {
            var from = path[i - 1];
            if (!isPassing && !Passes(from, path[i], obstacle, clearance)) continue;
            isPassing = true;
            var length = Vector3.Distance(from, path[i]);
            for (var gone = 0f; gone < length; gone += WalkMap.Cell)
            {
                var place = Maths.Towards(from, path[i], gone);
                var isAway = (place - obstacle).Flat.Length() > clearance + Beyond;
                if (isAway && Vector3.Dot((place - obstacle).Flat, path[i] - from) > 0) return place;
            }
        }
        return isPassing && (path[^1] - obstacle).Flat.Length() > clearance ? path[^1] : null;
    }

    /// <summary>Whether somebody who goes straight on comes so near to the obstacle. Who only leaves it does not.</summary>
    private static bool Passes(Vector3 from, Vector3 to, Vector3 obstacle, float clearance)
    {
        var way = (to - from).Flat;
        var ahead = (obstacle - from).Flat;
        var along = Vector3.Dot(ahead, way.Normalized);
        return along > 0 && (ahead - way.Normalized * MathF.Min(along, way.Length())).Length() < clearance;
    }

    /// <summary>Back from the end, so that each cell knows which one comes next.</summary>
    private bool Search(WalkMap.Spot end, WalkMap.Spot start, Vector3 obstacle, float room, int areas)
    {
        found.Clear();
        open.Clear();
        var goal = map.Middle(start);
        found[end.Cell] = (0, end);
        open.Enqueue(end, 0);
        while (open.TryDequeue(out var at, out _) && found.Count < MostCells)
        {
            if (at == start) return true;
            var length = found[at.Cell].Length;
            for (var x = -1; x <= 1; x++)
                for (var z = -1; z <= 1; z++)
                {
                    var next = map.Next(at, x, z);
                    if (next.IsNone || map.FieldOf[next.Cell] == WalkMap.Slack || !map.Allows(next.Cell, areas)) continue;
                    var place = map.Middle(next);
                    var total = length + WalkMap.Cell * MathF.Sqrt(x * x + z * z);
                    var isKnown = found.TryGetValue(next.Cell, out var known) && known.Length <= total;
                    if (isKnown || (place - obstacle).Flat.Length() < room) continue;
                    found[next.Cell] = (total, at);
                    open.Enqueue(next, total + (goal - place).Flat.Length());
                }
        }
        return false;
    }
}
