namespace Zumel.Engine;

/// <summary>Finds ways over the fields of a map. Its lists are used again, so that a search leaves no garbage.</summary>
internal sealed class WalkSearch(WalkMap map)
{
    private const float Margin = 0.1f;          // m: corners keep this much more away from what they lead round

    private record struct Visit(int Run, float Length, int Gate, int From, Vector3 Entry, bool IsDone);

    private readonly Visit[] visits = new Visit[map.Fields.Length];
    private readonly PriorityQueue<(int Field, float Length), float> open = new();
    private readonly List<(Vector3 Left, Vector3 Right)> gates = [];
    private readonly List<Vector3> corners = [];
    private readonly HashSet<int> wanted = [];  // the fields that a search for many goals has yet to reach
    private int run;

    /// <summary>From a spot in a field towards another, or as near as it gets.</summary>
    public PathStatus Find(WalkMap.Spot from, Vector3 start, WalkMap.Spot to, Vector3 goal, int areas, List<Vector3> path)
    {
        var first = map.FieldOf[from.Cell];
        var last = map.FieldOf[to.Cell];
        var reached = Search(first, start, last, goal, areas);
        if (reached != last) goal = Clamp(map.Fields[reached], goal);
        Trace(reached, first, start, goal, areas, path);
        return reached == last ? PathStatus.Complete : PathStatus.Partial;
    }

    /// <summary>Of the ways from one spot to many; infinite where there is none.</summary>
    public void Lengths(WalkMap.Spot from, Vector3 start, ReadOnlySpan<(WalkMap.Spot Spot, Vector3 Point)> to, Span<float> lengths, int areas)
    {
        var first = map.FieldOf[from.Cell];
        wanted.Clear();
        foreach (var (spot, _) in to)
            if (!spot.IsNone) wanted.Add(map.FieldOf[spot.Cell]);
        if (wanted.Count > 0) Search(first, start, -1, start, areas);
        var path = new WalkPath();
        for (var i = 0; i < to.Length; i++)
        {
            lengths[i] = float.PositiveInfinity;
            if (to[i].Spot.IsNone || visits[map.FieldOf[to[i].Spot.Cell]].Run != run) continue;
            Trace(map.FieldOf[to[i].Spot.Cell], first, start, to[i].Point, areas, path.Points);
            lengths[i] = path.Length;
        }
    }

    /// <summary>The goal's field, or the one that came nearest to it. Without a goal it goes on until it has all that are wanted.</summary>
    private int Search(int first, Vector3 start, int last, Vector3 goal, int areas)
    {
        run++;
        open.Clear();
        visits[first] = new(run, 0, -1, -1, start, false);
        open.Enqueue((first, 0), 0);
        var nearest = first;
        var least = float.MaxValue;
        while (open.TryDequeue(out var next, out _))
        {
            var (id, length) = next;
            ref var visit = ref visits[id];
            if (visit.IsDone || length > visit.Length) continue;
            visit.IsDone = true;
            if (id == last || last < 0 && wanted.Remove(id) && wanted.Count == 0) return id;

            var field = map.Fields[id];
            if (last >= 0)
            {
                var left = Vector3.DistanceSquared(Clamp(field, goal, visit.Entry.Y), goal);
                if (left < least)
                {
                    nearest = id;
                    least = left;
                }
            }
            for (var i = field.FirstGate; i < field.EndGate; i++)
            {
                var gate = map.Gates[i];
                ref var other = ref visits[gate.To];
                if ((areas >> map.Fields[gate.To].Area & 1) == 0 || other.Run == run && other.IsDone) continue;
                var entry = last >= 0 ? Crossing(visit.Entry, goal, gate) : Closest(visit.Entry, gate);
                var total = visit.Length + Vector3.Distance(visit.Entry, entry);
                if (other.Run == run && other.Length <= total) continue;
                other = new(run, total, i, id, entry, false);
                open.Enqueue((gate.To, total), total + (last >= 0 ? Vector3.Distance(entry, goal) : 0));
            }
        }
        return nearest;
    }

    private Vector3 Clamp(in WalkMap.Field field, Vector3 point, float height = float.NaN)
    {
        const float Edge = 0.4f * WalkMap.Cell;
        var low = map.Corner + new Vector3(field.X * WalkMap.Cell + Edge, 0, field.Z * WalkMap.Cell + Edge);
        var high = map.Corner + new Vector3(field.EndX * WalkMap.Cell - Edge, 0, field.EndZ * WalkMap.Cell - Edge);
        var place = new Vector3(Math.Clamp(point.X, low.X, high.X), height, Math.Clamp(point.Z, low.Z, high.Z));
        if (!float.IsNaN(height)) return place;
        var (x, z) = map.ColumnAt(place);
        var column = z * map.Across + x;
        for (var cell = map.First[column]; cell < map.First[column + 1]; cell++)
            if (map.FieldOf[cell] >= 0 && map.Fields[map.FieldOf[cell]] == field) return place with { Y = map.Heights[cell] };
        return point;
    }

    private static Vector3 Closest(Vector3 from, in WalkMap.Gate gate)
    {
        var edge = gate.B - gate.A;
        var square = edge.LengthSquared();
        return square == 0 ? gate.A : gate.A + edge * Math.Clamp(Vector3.Dot(from - gate.A, edge) / square, 0, 1);
    }

    /// <summary>Where the straight way to the goal crosses the gate, or its nearer end.</summary>
    private static Vector3 Crossing(Vector3 from, Vector3 goal, in WalkMap.Gate gate)
    {
        var way = goal - from;
        var edge = gate.B - gate.A;
        var cross = way.X * edge.Z - way.Z * edge.X;
        if (MathF.Abs(cross) < 1e-6f) return Closest(from, gate);
        var to = from - gate.A;
        return gate.A + edge * Math.Clamp((to.Z * way.X - to.X * way.Z) / cross, 0, 1);
    }

    private void Trace(int last, int first, Vector3 start, Vector3 goal, int areas, List<Vector3> path)
    {
        gates.Clear();
        for (var id = last; id != first; id = visits[id].From)
        {
            var gate = map.Gates[visits[id].Gate];
            var from = map.Fields[visits[id].From];
            var to = map.Fields[id];
            // Seen in the direction of the walk.
            var isAlongX = gate.A.Z == gate.B.Z && (from.EndZ <= to.Z || to.EndZ <= from.Z);
            var isForward = isAlongX ? from.EndZ <= to.Z : from.EndX > to.X;
            gates.Add(isForward ? (gate.A, gate.B) : (gate.B, gate.A));
        }
        gates.Reverse();
        gates.Add((goal, goal));
        Pull(start);
        Shorten(areas);
        path.Clear();
        for (var i = 0; i < corners.Count; i++)
            path.Add(i == 0 || i == corners.Count - 1 ? corners[i] : KeepOff(path[^1], corners[i], corners[i + 1]));
    }

    /// <summary>Pulls a string tight through all gates.</summary>
    private void Pull(Vector3 start)
    {
        corners.Clear();
        corners.Add(start);
        var apex = start;
        var left = start;
        var right = start;
        var atLeft = -1;
        var atRight = -1;
        for (var i = 0; i < gates.Count; i++)
        {
            var (nextLeft, nextRight) = gates[i];
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (apex == right || Turn(apex, left, nextRight) < 0)
                {
                    right = nextRight;
                    atRight = i;
                }
                else
                {
                    i = Corner(left, atLeft);
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) <= 0)
            {
                if (apex == left || Turn(apex, right, nextLeft) > 0)
                {
                    left = nextLeft;
                    atLeft = i;
                }
                else i = Corner(right, atRight);
            }
        }
        if (corners.Count == 1 || corners[^1] != gates[^1].Left) corners.Add(gates[^1].Left);

        int Corner(Vector3 point, int at)
        {
            corners.Add(point);
            apex = point;
            left = point;
            right = point;
            atLeft = at;
            atRight = at;
            return at;
        }
    }

    /// <summary>Positive when c lies to the left of the way from a to b, seen from above.</summary>
    private static float Turn(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);

    /// <summary>Leaves out every corner that one can see past.</summary>
    private void Shorten(int areas)
    {
        for (var i = 0; i + 2 < corners.Count;)
        {
            if (Sees(corners[i], corners[i + 2], areas, slackToo: false)) corners.RemoveAt(i + 1);
            else i++;
        }
    }

    private bool Sees(Vector3 from, Vector3 to, int areas, bool slackToo)
    {
        var at = map.Nearest(from, WalkMap.Step, areas, out _);
        return !at.IsNone && map.Sees(ref at, from, to, areas, slackToo);
    }

    /// <summary>Moves a corner away from what it leads round, unless the way to it or from it would then run into something else.</summary>
    private Vector3 KeepOff(Vector3 before, Vector3 corner, Vector3 after)
    {
        var at = map.Nearest(corner, WalkMap.Step, -1, out _);
        if (at.IsNone) return corner;
        var away = Vector3.Zero;
        for (var x = -1; x <= 1; x++)
            for (var z = -1; z <= 1; z++)
            {
                if (x == 0 && z == 0) continue;
                var next = map.Next(at, x, z);
                if (next.IsNone || map.FieldOf[next.Cell] == WalkMap.Slack) away -= new Vector3(x, 0, z);
            }
        if (away == Vector3.Zero) return corner;
        var moved = corner + away.Normalized * Margin;
        if (!map.Sees(ref at, corner, moved, -1, slackToo: false)) return corner;
        moved.Y = map.Heights[at.Cell];
        return Sees(before, moved, -1, slackToo: true) && Sees(moved, after, -1, slackToo: true) ? moved : corner;
    }
}
