namespace Zumel.Engine;

/// <summary>Coloured triangles on a canvas.</summary>
public class UiMesh
{
    private const float Fineness = 64;          // places in a unit that are told apart
    private static readonly Dictionary<Vector2, int> corners = [];
    private static readonly Dictionary<(int, int), (bool Left, bool Right, int Owner)> edges = [];  // which sides are filled; the last triangle side there
    private static readonly List<(Vector2 Normal, int Edges)> bends = [];
    private static int[] plain = [];

    internal UiPoint[] Points = new UiPoint[8];
    internal int[] Triangles = new int[12];
    internal int TriangleCount;                 // three numbers each
    internal float Scale = 1;                   // pixels for each unit

    public int Count { get; private set; }

    public int Point(Vector2 at, Color color, Vector2 uv = default)
    {
        if (Count == Points.Length) Array.Resize(ref Points, Count * 2);
        Points[Count] = new(at, uv, color);
        return Count++;
    }

    public void Triangle(int a, int b, int c)
    {
        if (TriangleCount + 3 > Triangles.Length) Array.Resize(ref Triangles, Triangles.Length * 2);
        Triangles[TriangleCount++] = a;
        Triangles[TriangleCount++] = b;
        Triangles[TriangleCount++] = c;
    }

    /// <summary>Fills what lies between the last two pairs of points: so a band grows pair by pair.</summary>
    public void Bridge()
    {
        Triangle(Count - 4, Count - 3, Count - 1);
        Triangle(Count - 4, Count - 1, Count - 2);
    }

    /// <summary>Fills what lies between the last two rows of so many points.</summary>
    public void Strip(int row)
    {
        for (var here = Count - row; here < Count - 1; here++)
        {
            Triangle(here - row, here - row + 1, here + 1);
            Triangle(here - row, here + 1, here);
        }
    }

    public void Box(Rect area, Color color) => Box(area, default, color);

    internal void Box(Rect area, Rect uv, Color color)
    {
        var right = area.X + area.Width;
        var top = area.Y + area.Height;
        var a = Point(new(area.X, area.Y), color, new(uv.X, uv.Y));
        Point(new(area.X, top), color, new(uv.X, uv.Y + uv.Height));
        Point(new(right, top), color, new(uv.X + uv.Width, uv.Y + uv.Height));
        Point(new(right, area.Y), color, new(uv.X + uv.Width, uv.Y));
        Triangle(a, a + 1, a + 2);
        Triangle(a, a + 2, a + 3);
    }

    internal void Begin(float scale)
    {
        Count = 0;
        TriangleCount = 0;
        Scale = scale;
    }

    /// <summary>
    /// Lets the outer edges fade over a pixel, so that slanted ones show no steps. Each fringe follows its triangle:
    /// what is drawn later covers both.
    /// </summary>
    internal void SoftenEdges(float width)
    {
        corners.Clear();
        edges.Clear();
        bends.Clear();
        for (var i = 0; i < TriangleCount; i++)
        {
            var (a, b, third) = Side(i);
            if (!KeyOf(a, b, out var key, out var isTurned)) continue;
            var known = edges.GetValueOrDefault(key);
            var isLeft = IsLeft(a, b, third) != isTurned;
            edges[key] = (known.Left | isLeft, known.Right | !isLeft, i);
        }
        foreach (var ((from, to), (left, right, owner)) in edges)
        {
            if (left && right) continue;
            var (a, b, third) = Side(owner);
            var normal = Outwards(a, b, third);
            bends[from] = (bends[from].Normal + normal, bends[from].Edges + 1);
            bends[to] = (bends[to].Normal + normal, bends[to].Edges + 1);
        }

        var count = TriangleCount;
        if (plain.Length < count) plain = new int[count * 2];
        Triangles.AsSpan(0, count).CopyTo(plain);
        TriangleCount = 0;
        for (var i = 0; i < count; i += 3)
        {
            Triangle(plain[i], plain[i + 1], plain[i + 2]);
            for (var side = 0; side < 3; side++)
            {
                var a = plain[i + side];
                var b = plain[i + (side + 1) % 3];
                var third = plain[i + (side + 2) % 3];
                if (!KeyOf(a, b, out var key, out _) || edges[key] is var (left, right, owner) && (left && right || owner != i + side)) continue;
                var normal = Outwards(a, b, third);
                var outerA = Outer(a, normal, width);
                var outerB = Outer(b, normal, width);
                Triangle(a, outerA, outerB);
                Triangle(a, outerB, b);
            }
        }
    }

    private (int A, int B, int Third) Side(int i)
    {
        var first = i / 3 * 3;
        return (Triangles[i], Triangles[first + (i + 1) % 3], Triangles[first + (i + 2) % 3]);
    }

    private bool KeyOf(int a, int b, out (int, int) key, out bool isTurned)
    {
        var from = CornerOf(a);
        var to = CornerOf(b);
        isTurned = from > to;
        key = isTurned ? (to, from) : (from, to);
        return from != to;
    }

    private int CornerOf(int point)
    {
        // Points that differ only by the errors of their arithmetic are one.
        var place = Points[point].At * Fineness + new Vector2(0.137f);
        place.X = MathF.Round(place.X);
        place.Y = MathF.Round(place.Y);
        if (corners.TryGetValue(place, out var known)) return known;
        bends.Add(default);
        return corners[place] = bends.Count - 1;
    }

    private bool IsLeft(int a, int b, int third)
    {
        var along = Points[b].At - Points[a].At;
        var side = Points[third].At - Points[a].At;
        return along.X * side.Y > along.Y * side.X;
    }

    private Vector2 Outwards(int a, int b, int third)
    {
        var along = Points[b].At - Points[a].At;
        var normal = new Vector2(along.Y, -along.X) / along.Length();
        return IsLeft(a, b, third) ? normal : -normal;
    }

    private int Outer(int point, Vector2 normal, float width)
    {
        var (at, uv, color) = Points[point];
        var (sum, count) = bends[CornerOf(point)];
        // Where two edges meet, both go to the tip of their bend; a very sharp one is cut short.
        var tip = count == 2 && sum.LengthSquared() > 0.5f ? sum * (2 / sum.LengthSquared()) : normal;
        return Point(at + tip * width, color.Fade(0), uv);
    }
}
