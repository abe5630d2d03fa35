namespace Zumel.Interface;

/// <summary>
/// A strip of wood round a board, cut with a knife: flat facets, each of which takes the light as it lies, corners that are cut off,
/// edges that are never quite straight, and on top, if it is wanted, the crown of the windows of the house.
/// </summary>
internal ref struct KnifeFrame(UiMesh mesh, Rect area, float round, Dice dice)
{
    private const float FacetLength = 10;       // round a corner
    private const float TurnedLength = 5;       // the same of a ring, which is turned instead of cut
    private const float StrokeLength = 36;      // along an edge: so far the knife goes at once
    private const int MostStrokes = 10;         // along one edge
    private const float Unevenness = 0.35f;     // of the edge between two facets
    private const float SoftEdge = 0.45f;       // half of what lies between two facets, or slanted edges would show steps
    private const float ToneRange = 0.1f;       // by which one stroke is lighter or darker than the next
    private const float OuterEdge = 0.55f;      // opacity of its outermost line, which fades into the picture behind
    private const float FlatWood = 0.4f;        // the green in it; painted, this has the paint's own colour
    private const float Gloss = 0.5f;           // of paint that faces the light
    private const float FootShade = 0.7f;       // where it stands on the board
    private const float HaloWidth = 5;
    private const float GlowWidth = 15;
    private static readonly Color halo = Color.Hex("120a05").Fade(0.45f);
    private static readonly Color glow = Color.Hex("ff4a1c").Fade(0.6f);
    private static readonly Color foot = Color.Hex("2a170b");
    private static readonly Vector2 light = Vector2.Normalize(new(-0.35f, 1));

    /// <param name="From">How far its outer edge lies from the plate's edge.</param>
    /// <param name="To">The same of its inner edge.</param>
    /// <param name="Lean">1 when it leans outwards, -1 when it leans inwards, 0 when it lies flat.</param>
    public readonly record struct Facet(float From, float To, int Lean, Color Dark, Color Lit);

    /// <summary>A point of the plate's outline, and the way out from there. The edges of its facets slip a little.</summary>
    private readonly record struct Post(Vector2 At, Vector2 Out, float Slip)
    {
        public Vector2 Beyond(float distance) => At + Out * distance;
    }

    /// <summary>So far the whole frame lies within the plate's edge.</summary>
    public float Inwards;

    /// <summary>0 to 1: how much it stands out from the board.</summary>
    public float Strength = 1;

    public float Opacity = 1;

    /// <summary>Paint on the wood, unless it is clear. It takes the light as the wood does.</summary>
    public Color Paint;

    public readonly void Cut(ReadOnlySpan<Facet> facets)
    {
        var cuts = Cuts;
        var first = Corner(0, cuts);
        var last = first;
        for (var i = 1; i < 4 * cuts; i++)
        {
            var next = Corner(i, cuts);
            Side(facets, last, next, isLong: i % cuts == 0);
            last = next;
        }
        Side(facets, last, first, isLong: true);
    }

    /// <summary>Lets the frame rise in the middle of its upper edge, like the boards over the windows of the house.</summary>
    /// <param name="facets">Those with which it was cut. The outermost three are its outline, its bevel and its face.</param>
    public readonly void Crown(ReadOnlySpan<Facet> facets, float height)
    {
        var (outline, bevel, face) = (facets[0], facets[1], facets[2]);
        var edge = area.Y + area.Height - Inwards;
        var quiet = CarvedRim.StainTop;
        for (var i = 0; i < WindowCrown.Points; i++)
        {
            var at = WindowCrown.Point(area, height, i);
            var before = WindowCrown.Point(area, height, Math.Max(0, i - 1));
            var after = WindowCrown.Point(area, height, Math.Min(WindowCrown.Points - 1, i + 1));
            var facing = Vector2.Dot(Vector2.Normalize(new(before.Y - after.Y, after.X - before.X)), light);
            var wood = Shade(face, 0, 0, quiet);
            mesh.Point(new(at.X, edge + (face.From + face.To) / 2), wood);
            mesh.Point(new(at.X, edge + face.From + at.Y), wood);
            mesh.Point(new(at.X, edge + bevel.From + at.Y), Shade(bevel, facing, 0, quiet));
            mesh.Point(new(at.X, edge + outline.From + at.Y), Shade(outline, 0, 0, quiet).Fade(OuterEdge));
            if (i > 0) mesh.Strip(4);
        }
    }

    /// <summary>Fills what the frame surrounds, so far within the plate's edge.</summary>
    public readonly void Fill(float inset, Color top, Color bottom)
    {
        var cuts = Cuts;
        var first = mesh.Count;
        for (var i = 0; i < 4 * cuts; i++)
        {
            var at = Corner(i, cuts).Beyond(-inset);
            mesh.Point(at, Color.Lerp(bottom, top, (at.Y - area.Y) / area.Height).Fade(Opacity));
            if (i > 1) mesh.Triangle(first, mesh.Count - 2, mesh.Count - 1);
        }
    }

    /// <summary>Darkens the picture round the board a little, or wood would sink into wood.</summary>
    /// <param name="edge">So far from the plate's edge the frame ends.</param>
    /// <param name="glows">It shines on the picture instead.</param>
    public readonly void Halo(float edge, bool glows = false)
    {
        var (color, width) = glows ? (glow, GlowWidth) : (halo, HaloWidth);
        var cuts = Cuts;
        for (var i = 0; i <= 4 * cuts; i++)
        {
            var post = Corner(i % (4 * cuts), cuts);
            mesh.Point(post.Beyond(edge - 1), color.Fade(Opacity));
            mesh.Point(post.Beyond(edge + width), color.Fade(0));
            if (i > 0) mesh.Bridge();
        }
    }

    /// <summary>The shadow that the frame throws into a hollow. It falls from above, and a little from the left.</summary>
    public readonly void Shade(float inset, float depth, Color shadow)
    {
        var cuts = Cuts;
        for (var i = 0; i <= 4 * cuts; i++)
        {
            var post = Corner(i % (4 * cuts), cuts);
            var dark = Math.Clamp(0.35f + 0.55f * Vector2.Dot(post.Out, light), 0.06f, 1);
            mesh.Point(post.Beyond(-inset), shadow.Fade(dark * Opacity));
            mesh.Point(post.Beyond(-inset - depth), shadow.Fade(0));
            if (i > 0) mesh.Bridge();
        }
    }

    /// <summary>Of each corner: two make it an octagon's.</summary>
    private readonly int Cuts => Math.Clamp((int)MathF.Round(round * MathF.PI / 2 / (IsRing ? TurnedLength : FacetLength)), 2, 8);

    private readonly bool IsRing => MathF.Max(area.Width, area.Height) <= 2 * round;

    private readonly Post Corner(int i, int cuts)
    {
        var corner = i / cuts;
        var angle = (corner + (i % cuts + 0.5f) / cuts) * MathF.PI / 2;
        var (sin, cos) = MathF.SinCos(angle);
        var way = new Vector2(cos, sin) / MathF.Cos(MathF.PI / 4 / cuts);       // the cuts touch the round corner from outside
        var x = corner is 0 or 3 ? area.X + area.Width - round : area.X + round;
        var y = corner < 2 ? area.Y + area.Height - round : area.Y + round;
        return new(new Vector2(x, y) + way * (round - Inwards), way, 0);
    }

    private readonly void Side(ReadOnlySpan<Facet> facets, Post from, Post to, bool isLong)
    {
        var along = to.At - from.At;
        var length = along.Length();
        if (length < 0.01f) return;
        var normal = new Vector2(along.Y, -along.X) / length;
        var strokes = isLong ? Math.Clamp((int)(length / StrokeLength), 1, MostStrokes) : 1;
        var last = from;
        for (var i = 1; i <= strokes; i++)
        {
            var share = (i + (i < strokes ? dice.Range(-0.3f, 0.3f) : 0)) / strokes;
            var next = i == strokes ? to
                : new(Vector2.Lerp(from.At, to.At, share), Vector2.Lerp(from.Out, to.Out, share), dice.Range(-Unevenness, Unevenness));
            var facing = Vector2.Dot(normal, light);
            if (IsRing) Stroke(facets, last, next, Vector2.Dot(last.Out, light), Vector2.Dot(next.Out, light), tone: 0);
            else Stroke(facets, last, next, facing, facing, dice.Range(-ToneRange, ToneRange));
            last = next;
        }
    }

    /// <param name="fromFacing">-1 to 1: how much this end is turned to the light.</param>
    private readonly void Stroke(ReadOnlySpan<Facet> facets, Post from, Post to, float fromFacing, float toFacing, float tone)
    {
        var height = Math.Clamp(((from.At.Y + to.At.Y) / 2 - area.Y) / area.Height, 0, 1);
        var quiet = Color.Lerp(CarvedRim.StainBottom, CarvedRim.StainTop, height);
        var first = mesh.Count;
        for (var i = 0; i < facets.Length; i++)
        {
            var (outer, inner, _, _, _) = facets[i];
            var fromColor = Shade(facets[i], fromFacing, tone, quiet);
            var toColor = Shade(facets[i], toFacing, tone, quiet);
            var (outerSlip, innerSlip) = (i > 0 ? 1 : 0, i < facets.Length - 1 ? 1 : 0);
            outer -= outerSlip * SoftEdge;
            inner += innerSlip * SoftEdge;
            var edge = i > 0 ? 1 : OuterEdge;
            mesh.Point(from.Beyond(outer + outerSlip * from.Slip), fromColor.Fade(edge));
            mesh.Point(to.Beyond(outer + outerSlip * to.Slip), toColor.Fade(edge));
            if (mesh.Count > first + 2) mesh.Bridge();
            if (i == facets.Length - 1)
            {
                fromColor = Color.Lerp(fromColor, foot with { A = fromColor.A }, FootShade);
                toColor = Color.Lerp(toColor, foot with { A = toColor.A }, FootShade);
            }
            mesh.Point(from.Beyond(inner + innerSlip * from.Slip), fromColor);
            mesh.Point(to.Beyond(inner + innerSlip * to.Slip), toColor);
            mesh.Bridge();
        }
    }

    private readonly Color Shade(Facet facet, float facing, float tone, Color quiet)
    {
        var color = Color.Lerp(facet.Dark, facet.Lit, Math.Clamp(0.5f + facet.Lean * facing / 2 + tone, 0, 1));
        color = Color.Lerp(quiet, color, Strength);
        if (Paint.A > 0)
        {
            var brightness = color.G / FlatWood;
            color = brightness < 1 ? Color.Lerp(Color.Black, Paint, brightness) : Color.Lerp(Paint, Color.White, (brightness - 1) * Gloss);
        }
        return color.Fade(Opacity);
    }
}
