namespace Zumel.World;

/// <summary>
/// Tracks from before the run: father, boy and dog each went from door to door, on lines of their own, and the boy pulled his sled to
/// the hill. Father also went from the gazebo to the brazier. Behind the back gate a hare came by, and somebody on skis who found the gate
/// boarded up.
/// </summary>
public class OldSteps : Component
{
    private const float Depth = 0.75f;          // of a fresh print: it has snowed since
    private const float Splay = 0.24f;          // the most by which toes point outwards: aside for each ahead
    private const float Wander = 0.35f;         // m to the sides
    private const float WanderLength = 7;       // m from bend to bend
    private const float Corner = 2;             // m before and after a bend of the path in which he turns
    private const int CornerPoints = 4;         // in each half of that
    private const float SledHalfWidth = 0.3f;   // m from its middle to a runner
    private const float RunnerPiece = 0.35f;    // m of a runner's line that is drawn at once
    private const float SkisHalfApart = 0.17f;  // m from the middle to a ski
    private const float PoleHole = 0.1f;        // m across

    private sealed record Gait(float Shoe, float Step, float Apart, float Aside);        // m; aside of the path's middle

    private static readonly Gait father = new(Shoe: 0.5f, Step: 0.95f, Apart: 0.18f, Aside: 0.7f);
    private static readonly Gait boy = new(Shoe: 0.36f, Step: 0.68f, Apart: 0.13f, Aside: -0.6f);
    private static readonly Gait cook = father with { Step = 0.75f, Aside = 0 };
    private static readonly Gait dog = new(Shoe: 0.17f, Step: 0.5f, Apart: 0.11f, Aside: -1.3f);

    private static readonly Gait hare = new(Shoe: 0.26f, Step: 1.35f, Apart: 0.12f, Aside: 0);
    private static readonly Gait skier = new(Shoe: PoleHole, Step: 1.9f, Apart: 0.48f, Aside: 0);

    private static readonly Vector2 porch = new(-10.1f, -10.6f);
    private static readonly Vector2 bath = new(-27.9f, 7.2f);
    private static readonly Vector2 woodshed = new(-32, -25.7f);
    private static readonly Vector2 outhouse = new(-25.8f, -44.1f);
    private static readonly Vector2 garage = new(43.3f, -1);
    private static readonly Vector2 gazebo = new(31.7f, -20.9f);
    private static readonly Vector2 kennel = new(33, -41.4f);
    private static readonly Vector2 street = new(-0.5f, 21.6f);
    private static readonly Vector2 backGate = new(9.1f, -63.75f);

    private static readonly Vector2[] pastTheHill =
    [
        new(52, -93), new(40, -99), new(28, -101), new(20.5f, -99), new(16.8f, -95.6f), new(17.4f, -92), new(20.4f, -88.6f), new(20, -85.4f),
        new(22.6f, -81.8f), new(30, -80), new(39, -75),
    ];

    private static readonly Vector2[] fromTheGate =
    [
        new(9.2f, -68.2f), new(10.4f, -73), new(13.6f, -79), new(16.2f, -83), new(20, -86), new(22.8f, -89.8f), new(28, -92.6f), new(36, -93.2f),
        new(46, -95.2f), new(53, -97.4f), new(64, -96),
    ];

    private static readonly Vector2[] toTheBrazier = [new(34, -21), new(32.2f, -20.8f), new(31, -19.4f), new(31.6f, -17.9f), new(33, -17.6f)];

    private readonly List<Vector2> route = [];

    protected override void FirstFrame()
    {
        Walk(father, porch, garage);
        Walk(father, porch, outhouse);
        Walk(father, bath, woodshed);
        Walk(father, garage, gazebo);
        Walk(boy, porch, street);
        Walk(boy, porch, backGate, pullsSled: true);
        Walk(boy, porch, bath);
        Walk(boy, street, garage);
        Walk(dog, kennel, gazebo);
        Walk(dog, kennel, woodshed);
        Follow(toTheBrazier);
        Step(cook);
        Follow(pastTheHill);
        Hop();
        Follow(fromTheGate);
        Ski();
    }

    private void Follow(Vector2[] points)
    {
        route.Clear();
        route.AddRange(points);
    }

    private void Walk(Gait gait, Vector2 from, Vector2 to, bool pullsSled = false)
    {
        FindRoute(from, to);
        if (pullsSled) route[^1] = to;      // the path ends below the heap of snow at the gate
        Step(gait);
        if (pullsSled) Slide(gait, SledHalfWidth);
    }

    private void Step(Gait gait)
    {
        var length = RouteLength();
        var isLeft = false;
        for (var gone = 0f; gone < length; gone += gait.Step)
        {
            var (middle, ahead, right) = Line(gait, gone);
            var side = isLeft ? -1 : 1;
            var chance = Maths.Noise(middle.X * 7, middle.Z * 7);
            var place = middle + right * (side * gait.Apart);
            var toes = ahead + right * (side * Splay * chance);
            Footprints.Press(place, toes, gait.Shoe, Depth * (0.75f + 0.5f * chance), gait == dog ? 0 : side);
            isLeft = !isLeft;
        }
    }

    /// <summary>Two runners or skis, so far from their middle.</summary>
    private void Slide(Gait gait, float halfWidth)
    {
        var length = RouteLength();
        for (var gone = RunnerPiece; gone < length; gone += RunnerPiece)
            foreach (var side in (ReadOnlySpan<float>)[-halfWidth, halfWidth])
                Footprints.Cut(Runner(gait, gone - RunnerPiece, side), Runner(gait, gone, side), Depth);
    }

    /// <summary>A hare sets its forefeet one behind the other, and the larger hind feet side by side before them.</summary>
    private void Hop()
    {
        var length = RouteLength();
        for (var gone = 0f; gone < length; gone += hare.Step)
        {
            var (middle, ahead, right) = Line(hare, gone);
            Footprints.Press(middle + ahead * 0.24f + right * hare.Apart, ahead, hare.Shoe, Depth);
            Footprints.Press(middle + ahead * 0.2f - right * hare.Apart, ahead, hare.Shoe, Depth);
            Footprints.Press(middle - ahead * 0.08f, ahead, hare.Shoe * 0.6f, Depth);
            Footprints.Press(middle - ahead * 0.32f, ahead, hare.Shoe * 0.6f, Depth);
        }
    }

    /// <summary>Two tracks, and a hole wherever a pole went in, left and right in turn.</summary>
    private void Ski()
    {
        Slide(skier, SkisHalfApart);
        var length = RouteLength();
        var side = skier.Apart;
        for (var gone = 0f; gone < length; gone += skier.Step)
        {
            var (middle, ahead, right) = Line(skier, gone);
            var pole = middle + right * side;
            Footprints.Cut(pole, pole + ahead * PoleHole, Depth, PoleHole);
            side = -side;
        }
    }

    private float RouteLength()
    {
        var length = 0f;
        for (var i = 1; i < route.Count; i++) length += Vector2.Distance(route[i - 1], route[i]);
        return length;
    }

    private Vector3 Runner(Gait gait, float gone, float side)
    {
        var (middle, _, right) = Line(gait, gone);
        return middle + right * side;
    }

    /// <summary>Where he went, so far from the beginning of the route: it cuts corners and wanders.</summary>
    private (Vector3 Middle, Vector3 Ahead, Vector3 Right) Line(Gait gait, float gone)
    {
        var middle = Vector2.Zero;
        for (var i = -CornerPoints; i <= CornerPoints; i++) middle += At(gone + Corner * i / CornerPoints) / (2 * CornerPoints + 1);
        var ahead = Vector2.Normalize(At(gone + Corner) - At(gone - Corner));
        var right = new Vector2(ahead.Y, -ahead.X);
        var wander = Wander * 2 * (Maths.Noise(gone / WanderLength, gait.Shoe * 100) - 0.5f);
        middle += right * (gait.Aside + wander);
        return (new(middle.X, 0, middle.Y), new(ahead.X, 0, ahead.Y), new(right.X, 0, right.Y));
    }

    /// <summary>The point of the route that far from its beginning; it goes straight on at both ends.</summary>
    private Vector2 At(float gone)
    {
        for (var i = 1; i < route.Count; i++)
        {
            var length = Vector2.Distance(route[i - 1], route[i]);
            if (gone <= length || i == route.Count - 1) return Vector2.Lerp(route[i - 1], route[i], gone / length);
            gone -= length;
        }
        return route[0];
    }

    /// <summary>The shortest way along the paths, between the corners that lie next to two places.</summary>
    private void FindRoute(Vector2 from, Vector2 to)
    {
        var corners = DaruzPathLayout.Paths.SelectMany(path => path).Distinct().ToArray();
        var ways = DaruzPathLayout.Paths.SelectMany(path => path.Zip(path.Skip(1)))
            .SelectMany(way => new[] { way, (First: way.Second, Second: way.First) }).ToLookup(way => way.First, way => way.Second);
        var start = corners.MinBy(corner => Vector2.Distance(corner, from));
        var end = corners.MinBy(corner => Vector2.Distance(corner, to));

        var before = new Dictionary<Vector2, Vector2>();
        var open = new PriorityQueue<(Vector2 Corner, Vector2 Before, float Gone), float>();
        open.Enqueue((start, start, 0), 0);
        while (open.TryDequeue(out var next, out _) && !before.ContainsKey(end))
        {
            if (!before.TryAdd(next.Corner, next.Before)) continue;
            foreach (var corner in ways[next.Corner])
            {
                var gone = next.Gone + Vector2.Distance(next.Corner, corner);
                open.Enqueue((corner, next.Corner, gone), gone);
            }
        }

        route.Clear();
        for (var at = end; at != start; at = before[at]) route.Add(at);
        route.Add(start);
        route.Reverse();
    }
}
