/*
 * Lays a net of walkable places over the yard's path lines and finds the shortest way through it
 * from a start to a goal. Prepare cuts the lines into short pieces, moves each spot onto the
 * walking map and keeps the pieces that can really be walked. Find then prices the ways onto the
 * net from both ends, runs a Dijkstra search between them and writes the turns into the caller's
 * list. All working arrays are static and sized by Prepare, so it has to run before they are read,
 * and each Find overwrites what the last one left.
 */
using Zumel.Winter;

namespace Zumel.Leisure;

/// <summary>
/// The net of the yard's paths as he walks it. It is laid over the walking map once for a scene; a way through it then
/// takes two searches of the map.
/// </summary>
public static class DadYardPaths
{
    private const float Spacing = 1.2f, SameSpot = 0.05f;
    private const float OffMap = 0.65f;             // a spot further from the map is blocked
    private const float Detour = 1;                 // metres by which the map may lengthen a piece
    private const float Entrance = 0.45f;           // ways onto the paths that are as good as the shortest
    /// <summary>
    /// The first batch of places to measure; FindEntrances triples it when that is not enough, so
    /// 24, 72, 216.
    /// </summary>
    private const int Few = 24;

    private static Scene? scene;
    /// <summary>
    /// Flat points at height 0, needed only while the net is laid; places holds their counterparts
    /// on the ground.
    /// </summary>
    private static readonly List<Vector3> spots = [];
    /// <summary>
    /// Indexed like places; each piece is entered at both of its ends.
    /// </summary>
    private static List<(int To, float Length)>[] ways = [];
    private static Vector3[] places = [], near = [];
    private static float[] toStart = [], toGoal = [], lengths = [], toNear = [], apart = [];
    private static int[] previous = [], order = [];
    private static readonly PriorityQueue<int, float> open = new();

    /// <summary>Fills in the turns of the way and its goal, or nothing when the paths don't lead there.</summary>
    public static void Find(Vector3 start, Vector3 goal, int areas, List<Vector3> into)
    {
        into.Clear();
        Prepare(areas);
        if (places.Length == 0) return;

        FindEntrances(start, toStart, areas);
        FindEntrances(goal, toGoal, areas);
        var (nearStart, nearGoal) = (toStart.Min() + Entrance, toGoal.Min() + Entrance);
        if (float.IsInfinity(nearStart) || float.IsInfinity(nearGoal)) return;
        // Taking both Entrance margins off again leaves the two shortest walks onto the net. If
        // start and goal are nearer to each other than that sum, the list stays empty.
        if (Vector3.Distance(start, goal) < nearStart + nearGoal - 2 * Entrance) return;       // closer than any path

        open.Clear();
        for (var i = 0; i < places.Length; i++)
        {
            (lengths[i], previous[i]) = (toStart[i] <= nearStart ? toStart[i] : float.PositiveInfinity, -1);
            // The search begins at all good entrances at once, each priced with the walk to it.
            // With a shortest walk of 2 m, those up to 2.45 m take part.
            if (toStart[i] <= nearStart) open.Enqueue(i, toStart[i]);
        }
        while (open.TryDequeue(out var at, out var length))
        {
            // A place is queued again whenever its length shrinks, so older and longer entries
            // still come out and are skipped here.
            if (length > lengths[at]) continue;
            foreach (var (to, piece) in ways[at])
                if (length + piece < lengths[to])
                {
                    (lengths[to], previous[to]) = (length + piece, at);
                    open.Enqueue(to, lengths[to]);
                }
        }

        var last = -1;
        // The exit is chosen by the whole sum, net and last walk, and not by its nearness to the
        // goal.
        for (var i = 0; i < places.Length; i++)
            if (toGoal[i] <= nearGoal && !float.IsInfinity(lengths[i])
                && (last < 0 || lengths[i] + toGoal[i] < lengths[last] + toGoal[last])) last = i;
        if (last < 0) return;

        into.Add(goal);
        // Walks back from the goal, so the list is reversed at the end. The first and last places
        // stay in any case; one between them stays only if the way bends there, seen from the last
        // point kept. The start itself is not listed.
        for (var at = last; at >= 0; at = previous[at])
            if (previous[at] < 0 || into.Count == 1 || Turns(places[previous[at]], places[at], into[^1])) into.Add(places[at]);
        into.Reverse();
    }

    /// <summary>The ways onto the paths. Mostly the nearest few as the crow flies settle it; the rest stay infinite.</summary>
    private static void FindEntrances(Vector3 from, float[] into, int areas)
    {
        for (var i = 0; i < places.Length; i++) (order[i], apart[i]) = (i, Vector3.Distance(from, places[i]));
        Array.Sort(apart, order);
        Array.Fill(into, float.PositiveInfinity);
        for (var count = Math.Min(Few, places.Length); ; count = Math.Min(3 * count, places.Length))
        {
            for (var i = 0; i < count; i++) near[i] = places[order[i]];
            Array.Fill(toNear, float.PositiveInfinity);
            Walking.Lengths(from, near.AsSpan(0, count), toNear, areas);
            var shortest = toNear.Min();
            // A walk is never shorter than the straight line, so places beyond the batch can be
            // ruled out once its farthest lies at or beyond shortest + Entrance. With a shortest
            // walk of 3 m and the 24th place at 3.4 m, 3.45 is more, and 72 are tried.
            if (count < places.Length && shortest + Entrance > apart[count - 1]) continue;
            for (var i = 0; i < count; i++) into[order[i]] = toNear[i];
            return;
        }
    }

    private static bool Turns(Vector3 from, Vector3 at, Vector3 to) =>
        Vector3.Dot((at - from).Flat.Normalized, (to - at).Flat.Normalized) < 0.999f;

    /// <summary>Once for a scene; it takes a moment.</summary>
    public static void Prepare(int areas)
    {
        if (scene == Scenes.Active) return;
        scene = Scenes.Active;
        spots.Clear();
        var pieces = new HashSet<(int, int)>();
        foreach (var path in DaruzPathLayout.Paths)
            for (var i = 1; i < path.Length; i++)
            {
                // A stretch of 3 m gives 2.5, rounded up to 3 steps of 1 m. One of no length gives
                // a single step onto the same spot, which adds no piece.
                var count = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(path[i - 1], path[i]) / Spacing));
                var former = SpotAt(path[i - 1]);
                for (var k = 1; k <= count; k++)
                {
                    var next = SpotAt(Vector2.Lerp(path[i - 1], path[i], (float)k / count));
                    if (next != former) pieces.Add((former, next));
                    former = next;
                }
            }

        var numbers = new int[spots.Count];
        var grounds = new List<Vector3>();
        for (var i = 0; i < spots.Count; i++)
        {
            // The offset is measured flat, because spots lie at height 0 and the ground may not.
            var isOpen = Walking.Nearest(spots[i], 3, out var ground, areas) && (ground - spots[i]).Flat.Length() < OffMap;
            // Translates spot numbers into place numbers: with the middle one of three spots
            // blocked, this holds 0, -1, 1.
            numbers[i] = isOpen ? grounds.Count : -1;
            if (isOpen) grounds.Add(ground);
        }
        places = [.. grounds];
        ways = [.. places.Select(_ => new List<(int, float)>())];
        (toStart, toGoal, lengths, previous) = (new float[places.Length], new float[places.Length], new float[places.Length], new int[places.Length]);
        (near, toNear, apart, order) = (new Vector3[places.Length], new float[places.Length], new float[places.Length], new int[places.Length]);

        var way = new WalkPath();
        foreach (var (one, other) in pieces)
        {
            var (a, b) = (numbers[one], numbers[other]);
            if (a < 0 || b < 0 || Walking.Find(places[a], places[b], way, areas) != PathStatus.Complete) continue;
            // A piece of 1.2 m is dropped when the map leads more than 2.2 m around something.
            if (way.Length > Vector3.Distance(places[a], places[b]) + Detour) continue;
            ways[a].Add((b, way.Length));
            ways[b].Add((a, way.Length));
        }
    }

    /// <summary>
    /// Returns the number of a spot already within SameSpot, or adds a new one. This is what joins
    /// paths where they share a point.
    /// </summary>
    private static int SpotAt(Vector2 point)
    {
        var spot = new Vector3(point.X, 0, point.Y);
        var known = spots.FindIndex(s => Vector3.Distance(s, spot) < SameSpot);
        if (known >= 0) return known;
        spots.Add(spot);
        return spots.Count - 1;
    }
}
