namespace Zumel.Leisure;

/// <summary>
/// The net of the yard's paths as he walks it. It is laid over the walking map and measured once; a way through it then
/// only asks the map how to get on and off.
/// </summary>
internal sealed class DadYardPaths
{
    private const float Spacing = 1.2f;             // m between nodes
    private const float SameNode = 0.05f;           // m; points this near are one node
    private const float HeightReach = 3;            // m around a node in which the map is looked for
    private const float GoalReach = 1.5f;           // m around the goal in which it is
    private const float OffMap = 0.65f;             // m; a node further from the map is blocked
    private const float Detour = 1;                 // m by which the map may lengthen an edge
    private const float EntranceSlack = 0.45f;      // m; a way onto the paths that much longer is as good
    private const int NearestNodes = 24;            // so many mostly settle the way on or off
    private const float LeastTurn = 2.5f;           // degrees; less is straight on

    private readonly record struct Edge(int From, int To, float Length);

    private readonly int areas;
    private readonly List<Vector3> nodes = [];
    private readonly List<Edge> edges = [];
    private readonly WalkPath path = new();

    public DadYardPaths(Vector2[][] lines, int areaMask)
    {
        areas = areaMask;
        foreach (var line in lines)
            for (var i = 1; i < line.Length; i++) Lay(line[i - 1], line[i]);
    }

    private void Lay(Vector2 from, Vector2 to)
    {
        var pieces = (int)MathF.Ceiling(Vector2.Distance(from, to) / Spacing);
        var former = NodeAt(from);
        for (var k = 1; k <= pieces; k++)
        {
            var next = NodeAt(Vector2.Lerp(from, to, (float)k / pieces));
            if (former is { } a && next is { } b && a != b)
            {
                var length = Length(nodes[a], nodes[b]);
                if (length <= Vector3.Distance(nodes[a], nodes[b]) + Detour) edges.Add(new(a, b, length));
            }
            former = next;
        }
    }

    /// <summary>Null where something stands on the path.</summary>
    private int? NodeAt(Vector2 point)
    {
        var spot = new Vector3(point.X, 0, point.Y);
        if (!Walking.Nearest(spot, HeightReach, out var ground, areas) || (ground - spot).Flat.Length() >= OffMap) return null;
        var known = nodes.FindIndex(node => Vector3.Distance(node, ground) < SameNode);
        if (known >= 0) return known;
        nodes.Add(ground);
        return nodes.Count - 1;
    }

    private float Length(Vector3 from, Vector3 to) =>
        Walking.Find(from, to, path, areas) == PathStatus.Complete ? path.Length : float.PositiveInfinity;

    /// <summary>The turns of the way and its goal; null when the paths don't lead there.</summary>
    public List<Vector3>? Find(Vector3 start, Vector3 destination)
    {
        if (nodes.Count == 0 || !Walking.Nearest(destination, GoalReach, out var goal, areas)) return null;
        List<Vector3> points = [.. nodes];
        List<Edge> ways = [.. edges];
        SplitBeside(start, points, ways);
        SplitBeside(goal, points, ways);

        var on = Entrances(start, points);
        var off = Entrances(goal, points);
        var furthest = MathF.Max(on.Min(), off.Min());
        if (float.IsInfinity(furthest)) return null;

        // Indoors he would go out to the paths only to come back in.
        if (furthest > DaruzPathLayout.Width / 2 && Vector3.Distance(start, goal) < furthest && Length(start, goal) < furthest) return null;

        var (distance, previous) = Spread(on, ways);
        var exit = Enumerable.Range(0, points.Count).MinBy(i => distance[i] + off[i]);
        if (float.IsInfinity(distance[exit] + off[exit])) return null;

        List<Vector3> route = [goal];
        for (var at = exit; at >= 0; at = previous[at])
            if (at == exit || previous[at] < 0 || Turns(points[previous[at]], points[at], route[^1])) route.Add(points[at]);
        route.Reverse();
        return route;
    }

    /// <summary>A node of its own on every edge that passes the place, so that he joins a path where he meets it.</summary>
    private static void SplitBeside(Vector3 place, List<Vector3> points, List<Edge> ways)
    {
        for (var i = ways.Count - 1; i >= 0; i--)
        {
            var (from, to, length) = ways[i];
            var way = (points[to] - points[from]).Flat;
            var share = Vector3.Dot(place - points[from], way) / way.LengthSquared();
            if (!(MathF.Min(share, 1 - share) * length >= SameNode)) continue;
            points.Add(Vector3.Lerp(points[from], points[to], share));
            ways[i] = new(from, points.Count - 1, share * length);
            ways.Add(new(points.Count - 1, to, (1 - share) * length));
        }
    }

    /// <summary>The walk between a place and each point that is about as near as the nearest; infinite for all others.</summary>
    private float[] Entrances(Vector3 place, List<Vector3> points)
    {
        var order = Enumerable.Range(0, points.Count).OrderBy(i => Vector3.DistanceSquared(place, points[i])).ToArray();
        for (var count = NearestNodes; ; count *= 3)
        {
            var near = order.Take(count).Select(i => points[i]).ToArray();
            var walks = new float[near.Length];
            Walking.Lengths(place, near, walks, areas);
            var longest = walks.Min() + EntranceSlack;
            if (count < points.Count && longest > Vector3.Distance(place, near[^1])) continue;      // a further one may be as good

            var lengths = new float[points.Count];
            Array.Fill(lengths, float.PositiveInfinity);
            for (var i = 0; i < near.Length; i++)
                if (walks[i] <= longest) lengths[order[i]] = walks[i];
            return lengths;
        }
    }

    /// <summary>The shortest way from any entrance to every point, and the point before it.</summary>
    private static (float[] Distance, int[] Previous) Spread(float[] entrances, List<Edge> ways)
    {
        var leaving = ways.Concat(ways.Select(way => new Edge(way.To, way.From, way.Length))).ToLookup(way => way.From);
        float[] distance = [.. entrances];
        var previous = new int[distance.Length];
        Array.Fill(previous, -1);

        var open = new PriorityQueue<int, float>();
        for (var i = 0; i < distance.Length; i++)
            if (float.IsFinite(distance[i])) open.Enqueue(i, distance[i]);
        while (open.TryDequeue(out var at, out _))
            foreach (var (_, to, length) in leaving[at])
            {
                if (distance[at] + length >= distance[to]) continue;
                distance[to] = distance[at] + length;
                previous[to] = at;
                open.Enqueue(to, distance[to]);
            }
        return (distance, previous);
    }

    private static bool Turns(Vector3 from, Vector3 at, Vector3 to) => Rotation.Angle((at - from).Flat, (to - at).Flat) > LeastTurn;
}
