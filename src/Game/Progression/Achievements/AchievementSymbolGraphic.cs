/*
 * Turns pictures given in grid coordinates into triangles with soft edges. Draw first sets the
 * scale, the fringe width and the pose, on which all later steps depend, and then calls
 * DrawPicture. A picture builds a path in pen with Move, To and C and ends it with Stroke or Fill,
 * or calls a ready shape. Strokes become ribs joined by JoinRibs, filled shapes go through
 * FillOutline and Triangulate, and both place their corners with Vertex, which applies pose, scale
 * and colour. The point lists are reused, so a path lasts only until the next one.
 */
namespace Zumel.Progression;

/// <summary>
/// The symbol of an achievement, or one of four marks, drawn with a pen on a grid of 100 x 100 whose y points up.
/// This file holds the pen; the pictures are in the files beside it.
/// </summary>
public sealed partial class AchievementSymbolGraphic : Graphic
{
    /// <summary>
    /// The marks share their numbers with the catalog and are tested first, so a catalog entry with
    /// one of these numbers would never show its own picture.
    /// </summary>
    public const int Padlock = 1001;
    public const int Check = 1002;
    public const int CrossedEye = 1003;
    public const int Bulb = 1004;

    private const float FringePixels = 0.8f;
    private const float ChordPixels = 0.12f;    // the most that a side may stray from its circle
    private const int FewestSegments = 24;
    private const int MostSegments = 160;
    /// <summary>
    /// Being squared, it makes two points one when they are less than 0.01 units apart. Triangulate
    /// also uses it as the slack for corners that are almost straight.
    /// </summary>
    private const float SamePoint = 0.0001f;    // squared grid units
    private const float Tiny = 0.00001f;

    private static readonly Color enamel = Color.Hex("fffaf0");
    private static readonly Color copper = Color.Hex("f0a03c");

    /// <summary>
    /// Kept apart from pen because Stroke draws its end caps with Dot, which refills this list
    /// while the path in pen is still being read.
    /// </summary>
    private readonly List<Vector2> outline = new(80);
    private readonly List<Vector2> pen = new(128);
    /// <summary>
    /// The corners not yet cut off, as indices into the outline that is being filled.
    /// </summary>
    private readonly List<int> polygonIndices = new(128);
    private UiMesh mesh = null!;
    private Rect area;
    private float pixelsPerUnit;
    private float edge;                         // the fringe, in grid units
    private float artCos;
    private float artSin;
    private Vector2 artOffset;
    /// <summary>
    /// True only while Fill runs, so lines and dots, which call FillOutline directly, stay gold.
    /// </summary>
    private bool isEnamel;

    /// <summary>Any number without a picture draws nothing.</summary>
    [Copied] public int achievementId { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Won: lines of gold, which are copper at their foot, and filled parts as white as enamel.</summary>
    [Copied] public bool isGilt { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override bool IsSoft => false;    // every stroke brings its own fringe

    /// <summary>
    /// Canvas units for one grid unit. The shorter side decides, so a rectangle of 200 x 50 gives
    /// 0.5 and the picture keeps its shape.
    /// </summary>
    private float UnitSize => MathF.Min(area.Width, area.Height) / 100;

    protected override void Draw(UiMesh mesh)
    {
        this.mesh = mesh;
        area = Rect.Local;
        // The lower bound keeps a rectangle of no size from causing a division by zero in the next
        // line.
        pixelsPerUnit = MathF.Max(UnitSize * Rect.PixelsPerUnit.X, 0.01f);
        edge = FringePixels / pixelsPerUnit;
        // A picture may leave its pose turned, as Rocket does, so each drawing starts from an
        // upright one.
        DrawingPose(0, 0, 0);
        DrawPicture();
    }

    /// <summary>Turns all that follows about the middle, and moves it.</summary>
    private void DrawingPose(float degrees, float x, float y)
    {
        (artSin, artCos) = MathF.SinCos(float.DegreesToRadians(degrees));
        // A new pose replaces the last one and does not add to it. Positive degrees turn
        // counterclockwise, and the move comes after the turn, along the upright axes.
        artOffset = new(x, y);
    }

    private int Segments(float radius, int minimum = FewestSegments)
    {
        var pixels = MathF.Max(pixelsPerUnit * radius, 0.2f);
        // A side of a polygon with n sides strays r * (1 - cos(pi / n)) from its circle, and this
        // solves that for n. A radius of 20 pixels gives 29 sides; one of 5 pixels gives 15, which
        // is raised to 24.
        var count = MathF.Ceiling(MathF.PI / MathF.Acos(Math.Clamp(1 - ChordPixels / pixels, -1, 1)));
        return (int)Math.Clamp(count, minimum, MostSegments);
    }

    // Paths

    private void Move(float x, float y)
    {
        pen.Clear();
        To(x, y);
    }

    private void To(float x, float y) => pen.Add(new(x, y));

    /// <summary>Goes on in a curve that leans towards two points and ends in the third.</summary>
    private void C(float x1, float y1, float x2, float y2, float x, float y)
    {
        // The curve starts at the last point of the pen, so a Move must come first; an empty pen
        // would throw.
        var from = pen[^1];
        var first = new Vector2(x1, y1);
        var second = new Vector2(x2, y2);
        var to = new Vector2(x, y);
        var length = Vector2.Distance(from, first) + Vector2.Distance(first, second) + Vector2.Distance(second, to);
        // About one step for every four pixels of the way over the lean points: 50 units at 2
        // pixels each are 100 pixels and give 25 steps.
        var count = Math.Clamp((int)MathF.Ceiling(0.25f * pixelsPerUnit * length), 5, 48);
        for (var i = 1; i <= count; i++)
        {
            var t = (float)i / count;
            var u = 1 - t;
            pen.Add(u * u * u * from + 3 * u * u * t * first + 3 * u * t * t * second + t * t * t * to);
        }
    }

    private void Stroke(float width, bool closed = false)
    {
        // The operator evaluates its right side even when closed is already true, so the doubled
        // point goes in either case. A short-circuiting test would leave it in an Ellipse.
        closed |= DropRepeatedStart();
        if (pen.Count < 2) return;
        Band(pen, width / 2, closed, leastMiter: 0.45f);
        if (closed) return;
        // Band cuts an open path off flat, and these dots give it round ends.
        Dot(pen[0].X, pen[0].Y, width / 2);
        Dot(pen[^1].X, pen[^1].Y, width / 2);
    }

    private void Fill()
    {
        DropRepeatedStart();
        // Filled parts turn white only when gilt. The flag is cleared afterwards, or the strokes
        // that follow would be white too.
        isEnamel = isGilt;
        FillOutline(pen);
        isEnamel = false;
    }

    /// <summary>
    /// Removes a last point that lies on the first and tells whether it did. Left in, it would give
    /// the closed ring a side of no length.
    /// </summary>
    private bool DropRepeatedStart()
    {
        if (pen.Count <= 2 || Vector2.DistanceSquared(pen[0], pen[^1]) >= SamePoint) return false;
        pen.RemoveAt(pen.Count - 1);
        return true;
    }

    private void Trace(ReadOnlySpan<(float X, float Y)> points)
    {
        pen.Clear();
        foreach (var (x, y) in points) To(x, y);
    }

    // Shapes

    /// <summary>Straight from point to point. It closes when it ends where it began.</summary>
    private void Lines(float width, params ReadOnlySpan<(float X, float Y)> points)
    {
        Trace(points);
        Stroke(width);
    }

    /// <summary>
    /// The points may run either way round, since FillOutline finds the direction itself. Fewer
    /// than three draw nothing.
    /// </summary>
    private void Poly(params ReadOnlySpan<(float X, float Y)> points)
    {
        Trace(points);
        Fill();
    }

    private void Curve(float width, (float X, float Y) from, (float X, float Y) first, (float X, float Y) second, (float X, float Y) to)
    {
        Move(from.X, from.Y);
        C(first.X, first.Y, second.X, second.Y, to.X, to.Y);
        Stroke(width);
    }

    private void Line(float x, float y, float xx, float yy, float width)
    {
        var radius = achievementId is Padlock or Check ? width : width / 2;
        // A line of no length has no direction to build its ends from, so it becomes a dot.
        if (Vector2.DistanceSquared(new(x, y), new(xx, yy)) < Tiny)
        {
            Dot(x, y, radius);
            return;
        }
        var along = MathF.Atan2(yy - y, xx - x);
        var steps = Math.Max(Segments(radius) / 2, 6);
        outline.Clear();
        // Half a circle around the far end, from the right side over the front to the left, then
        // half a circle around the near end. Joined, they form one convex outline that runs
        // counterclockwise.
        Arc(new(xx, yy), radius, along - MathF.PI / 2, MathF.PI, steps);
        Arc(new(x, y), radius, along + MathF.PI / 2, MathF.PI, steps);
        FillOutline(outline);
    }

    private void Dot(float x, float y, float r)
    {
        var count = Segments(r);
        outline.Clear();
        // Arc includes both its ends, so it stops one step short of the full turn; with 24 points
        // the last is at 345 degrees and the first is not repeated.
        Arc(new(x, y), r, 0, MathF.Tau * (count - 1) / count, count - 1);
        FillOutline(outline);
    }

    private void Circle(float x, float y, float radius, float width)
    {
        var middle = new Vector2(x, y);
        var outer = radius + width / 2;
        // A width of more than twice the radius would make this negative; at 0 the ring simply
        // closes into a disc.
        var inner = MathF.Max(radius - width / 2, 0);
        var count = Segments(outer);
        // Taken before the ribs are added, because JoinRibs needs the index of their first vertex.
        var start = mesh.Count;
        for (var i = 0; i < count; i++)
        {
            var way = Towards(MathF.Tau * i / count);
            Rib(middle + way * MathF.Max(inner - edge, 0), middle + way * inner, middle + way * outer, middle + way * (outer + edge));
        }
        JoinRibs(start, count, closed: true);
    }

    private void Box(float x, float y, float w, float h)
    {
        const float quarter = MathF.PI / 2;
        // Corners are rounded by a fifth of the shorter side, but by 5 at most: for the laptop's
        // screen 0.2 * 52 = 10.4 becomes 5.
        var r = MathF.Min(0.2f * MathF.Min(w, h), 5);
        var steps = Math.Max(Segments(r) / 4, 4);
        outline.Clear();
        // The arcs go counterclockwise from the lower right corner, and the straight sides appear
        // where the end of one arc joins the start of the next.
        Arc(new(x + w - r, y + r), r, -quarter, quarter, steps);
        Arc(new(x + w - r, y + h - r), r, 0, quarter, steps);
        Arc(new(x + r, y + h - r), r, quarter, quarter, steps);
        Arc(new(x + r, y + r), r, 2 * quarter, quarter, steps);
        Band(outline, achievementId == Padlock ? 4 : 2, closed: true, leastMiter: 0.4f);
    }

    private void Ellipse(float x, float y, float rx, float ry, float width)
    {
        const float lean = 0.5523f;             // makes a curve a quarter of a circle
        Move(x + rx, y);
        C(x + rx, y + lean * ry, x + lean * rx, y + ry, x, y + ry);
        C(x - lean * rx, y + ry, x - rx, y + lean * ry, x - rx, y);
        C(x - rx, y - lean * ry, x - lean * rx, y - ry, x, y - ry);
        C(x + lean * rx, y - ry, x + rx, y - lean * ry, x + rx, y);
        Stroke(width, closed: true);
    }

    /// <summary>
    /// The lean moves only the tip. Drop(50, 24, 12, 3) has its tip at (53, 36) and its lowest
    /// point at 24 - 8.4 = 15.6.
    /// </summary>
    private void Drop(float x, float y, float size, float lean)
    {
        Move(x + lean, y + size);
        C(x - size, y + 0.15f * size, x - size, y - 0.7f * size, x, y - 0.7f * size);
        C(x + size, y - 0.7f * size, x + size, y + 0.15f * size, x + lean, y + size);
        Fill();
    }

    private void Glint(float x, float y, float r)
    {
        // The curves lean in to a fifth of the radius from the middle, which makes hollow sides
        // and sharp tips. Such an outline is not convex and is filled by cutting corners.
        var waist = 0.2f * r;
        Move(x - r, y);
        C(x - waist, y, x, y + waist, x, y + r);
        C(x, y + waist, x + waist, y, x + r, y);
        C(x + waist, y, x, y - waist, x, y - r);
        C(x, y - waist, x - waist, y, x - r, y);
        Fill();
    }

    private void Arc(Vector2 middle, float radius, float from, float sweep, int steps)
    {
        // Adds steps + 1 points and does not clear the list, so the caller clears it once and can
        // chain several arcs.
        for (var i = 0; i <= steps; i++) outline.Add(middle + Towards(from + sweep * i / steps) * radius);
    }

    // Triangles

    private void Vertex(Vector2 at, bool isFringe = false)
    {
        // Coordinates are taken from the middle of the grid here, so that the turn goes about (50,
        // 50).
        at -= new Vector2(50);
        var posed = new Vector2(artCos * at.X - artSin * at.Y, artSin * at.X + artCos * at.Y) + artOffset;
        // The blend uses the height after the turn, so the copper stays at the foot of a tilted
        // picture: 0 at the bottom of the grid, 1 at the top.
        var color = isEnamel ? enamel : isGilt ? Color.Lerp(copper, Color, posed.Y / 100 + 0.5f) : Color;
        mesh.Point(area.Center + posed * UnitSize, isFringe ? color.Fade(0) : color);
    }

    /// <summary>A cut across a stroke: its two sides between their fringes.</summary>
    private void Rib(Vector2 fringe, Vector2 side, Vector2 otherSide, Vector2 otherFringe)
    {
        // JoinRibs counts on exactly four vertices for each rib, in this order.
        Vertex(fringe, isFringe: true);
        Vertex(side);
        Vertex(otherSide);
        Vertex(otherFringe, isFringe: true);
    }

    private void JoinRibs(int start, int count, bool closed)
    {
        for (var i = 0; i < (closed ? count : count - 1); i++)
            for (var band = 0; band < 3; band++)
            {
                // The three bands are fringe, body and fringe. With start 0, rib 2 and band 1,
                // here is 9 and next is 13, and the triangles are 9, 10, 14 and 9, 14, 13.
                var here = start + 4 * i + band;
                var next = start + 4 * ((i + 1) % count) + band;
                mesh.Triangle(here, here + 1, next + 1);
                mesh.Triangle(here, next + 1, next);
            }
    }

    private void Band(List<Vector2> points, float half, bool closed, float leastMiter)
    {
        var start = mesh.Count;
        for (var i = 0; i < points.Count; i++)
        {
            var at = points[i];
            var left = Miter(points, i, closed, leastMiter);
            Rib(at + left * (half + edge), at + left * half, at - left * half, at - left * (half + edge));
        }
        JoinRibs(start, points.Count, closed);
    }

    /// <summary>To the left of the path at a point, so far that both its sides are one unit away. Sharp bends are cut short.</summary>
    private static Vector2 Miter(List<Vector2> points, int i, bool closed, float least)
    {
        var count = points.Count;
        // An end of an open path has a side on one hand only. The missing one stays zero and is
        // replaced by the other below, so the end is cut square.
        var incoming = closed || i > 0 ? points[i] - points[(i + count - 1) % count] : default;
        var outgoing = closed || i < count - 1 ? points[(i + 1) % count] - points[i] : default;
        if (incoming.LengthSquared() < SamePoint) incoming = outgoing;
        if (outgoing.LengthSquared() < SamePoint) outgoing = incoming;
        var normal = LeftOf(Unit(Unit(incoming) + Unit(outgoing)));
        // At a right angle the dot product is 0.71, so the corner reaches 1.41 units out. The
        // lower bound limits this: 0.45 allows at most 2.22 units.
        return normal / MathF.Max(Vector2.Dot(normal, LeftOf(Unit(outgoing))), least);
    }

    private void FillOutline(List<Vector2> points)
    {
        var count = points.Count;
        if (count < 3) return;
        var start = mesh.Count;
        var doubleArea = 0f;
        for (var i = 0; i < count; i++)
        {
            Vertex(points[i]);
            // Summed over all sides this is twice the signed area, positive when the outline runs
            // counterclockwise.
            doubleArea += Turn(default, points[i], points[(i + 1) % count]);
        }
        var sign = doubleArea >= 0 ? 1 : -1;
        Triangulate(points, start, sign);

        // Miter points to the left, which is inwards on a counterclockwise outline; the sign makes
        // it point outwards for both directions. The fringe of corner i thus has the index start +
        // count + i.
        for (var i = 0; i < count; i++) Vertex(points[i] - Miter(points, i, closed: true, 0.4f) * (sign * edge), isFringe: true);
        for (var i = 0; i < count; i++)
        {
            var here = start + i;
            var next = start + (i + 1) % count;
            mesh.Triangle(here, here + count, next + count);
            mesh.Triangle(here, next + count, next);
        }
    }

    /// <summary>A fan where that fills it; otherwise corner after corner is cut off.</summary>
    private void Triangulate(List<Vector2> points, int start, int sign)
    {
        var count = points.Count;
        var isConvex = true;
        polygonIndices.Clear();
        for (var i = 0; i < count; i++)
        {
            polygonIndices.Add(i);
            // Convex means that no corner bends against the direction of the whole outline.
            isConvex &= Turn(points[(i + count - 1) % count], points[i], points[(i + 1) % count]) * sign >= -SamePoint;
        }
        if (isConvex)
        {
            for (var i = 1; i < count - 1; i++) mesh.Triangle(start, start + i, start + i + 1);
            return;
        }
        // Each cut removes one corner, so this ends. When no corner can be cut it stops there and
        // leaves the rest unfilled, as it would otherwise loop forever.
        while (polygonIndices.Count > 3)
            if (!CutEar(points, start, sign)) return;
        mesh.Triangle(start + polygonIndices[0], start + polygonIndices[1], start + polygonIndices[2]);
    }

    private bool CutEar(List<Vector2> points, int start, int sign)
    {
        var count = polygonIndices.Count;
        for (var i = 0; i < count; i++)
        {
            var before = polygonIndices[(i + count - 1) % count];
            var tip = polygonIndices[i];
            var after = polygonIndices[(i + 1) % count];
            if (!IsEar(points, before, tip, after, sign)) continue;
            mesh.Triangle(start + before, start + tip, start + after);
            // The neighbours have changed and count no longer fits the list, so the search returns
            // and starts afresh.
            polygonIndices.RemoveAt(i);
            return true;
        }
        return false;
    }

    private bool IsEar(List<Vector2> points, int before, int tip, int after, int sign)
    {
        // A corner that bends inwards or lies straight is no ear, since its triangle would fall
        // outside the shape or have no area.
        if (Turn(points[before], points[tip], points[after]) * sign < Tiny) return false;
        foreach (var other in polygonIndices)
        {
            if (other == before || other == tip || other == after) continue;
            // A corner inside the triangle, or on its border within Tiny, forbids the cut, because
            // the triangle would cover ground beyond the outline.
            if (IsInside(before, tip, other) && IsInside(tip, after, other) && IsInside(after, before, other)) return false;
        }
        return true;

        bool IsInside(int from, int to, int point) => Turn(points[from], points[to], points[point]) * sign > -Tiny;
    }

    /// <summary>Positive when the way over the three bends to the left.</summary>
    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => Vector2.Dot(LeftOf(b - a), c - b);
    private static Vector2 LeftOf(Vector2 way) => new(-way.Y, way.X);
    /// <summary>
    /// Normalizing a zero vector would give NaN, which would spread into the vertices; zero passes
    /// through Miter harmlessly.
    /// </summary>
    private static Vector2 Unit(Vector2 way) => way.Length() > Tiny ? Vector2.Normalize(way) : default;
    private static Vector2 Towards(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));
}
