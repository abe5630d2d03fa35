namespace Zumel.Interface;

/// <summary>Makes a plate of the HUD a small carved board: a thin frame of wood round it, and a dark stain with grain on it.</summary>
public class CarvedRim : Graphic
{
    private const float Reach = 4;              // so far it reaches out from the plate, and a little over it
    private const float Overlap = 2.2f;
    private const float SnowInset = 5;          // from the rounded corners
    private const float MarkWidth = 5;          // of a golden line within the plate that marks it
    private const float SnowOverEdge = 1.5f;    // it hangs over the frame, or it would seem to float
    private const float NarrowestCrowned = 44;
    private const float RhombusSize = 0.5f;     // half of it, times the crown's height
    private const float RhombusHeight = 0.8f;   // of its middle, above the plate's edge,
    private const float RhombusShare = 0.42f;   // and so much of the crown's height more
    private const float Groove = 1.2f;          // round it
    private const float GrainyFrom = 1.1f;      // times as wide as high: a button or a full pocket is too small for grain
    private const float BoardHeight = 75;       // about so much of a plate has the grain of one board
    private const float HollowDepth = 9;        // so far the shadow of a hollow's edge falls
    private const float HollowStrength = 0.85f; // of its frame
    private const float RhombusHeat = 0.6f;     // on a frame that glows

    private static readonly Color outline = Color.Hex("2a170b");
    private static readonly KnifeFrame.Facet[] frame =
    [
        new(Reach, Reach - 0.9f, 0, outline, outline),
        new(Reach - 0.9f, 1.7f, 1, Color.Hex("6b4528"), Color.Hex("ecc08c")),
        new(1.7f, -0.9f, 0, Color.Hex("835632"), Color.Hex("a87447")),
        new(-0.9f, -Overlap, -1, Color.Hex("2f1b0d"), Color.Hex("c08a58")),
    ];

    // A strip of brass in the same frame.
    private static readonly KnifeFrame.Facet[] marked =
    [
        new(Reach, Reach - 0.9f, 0, outline, outline),
        new(Reach - 0.9f, 1.7f, 1, Color.Hex("5f3c22"), Color.Hex("cf9a66")),
        new(1.7f, 0.4f, 0, Color.Hex("4f2f18"), Color.Hex("5f3c22")),
        new(0.4f, -0.9f, 1, Color.Hex("dba04c"), Color.Hex("fff0c4")),
        new(-0.9f, -3.1f, 0, Color.Hex("ffe3a2"), Color.Hex("fff0c4")),
        new(-3.1f, -4, -1, Color.Hex("c98a3a"), Color.Hex("ffe3a2")),
        new(-4, -MarkWidth, 0, outline, outline),
    ];

    // Glowing like embers. It is cut exactly as the frame that it covers.
    private static readonly KnifeFrame.Facet[] ember =
    [
        new(Reach, Reach - 0.9f, 0, Color.Hex("2e0904"), Color.Hex("2e0904")),
        new(Reach - 0.9f, 1.7f, 1, Color.Hex("b3301a"), Color.Hex("ff8a5c")),
        new(1.7f, -0.9f, 0, Color.Hex("c23219"), Color.Hex("e2492a")),
        new(-0.9f, -Overlap, -1, Color.Hex("3d0c05"), Color.Hex("a82a16")),
    ];

    // An empty place: the same frame round a dark hollow.
    private static readonly Color hollowTop = Color.Hex("25150b");
    private static readonly Color hollowBottom = Color.Hex("3a2413");
    private static readonly Color hollowShadow = Color.Hex("120a05");
    public static readonly Color StainTop = Color.Hex("57331a");
    public static readonly Color StainBottom = Color.Hex("301a0d");
    public static readonly Color EmberTop = Color.Hex("5e2113");
    public static readonly Color EmberBottom = Color.Hex("38110a");
    private static readonly Color groove = Color.Hex("3a2110");
    private static readonly Color rhombusLight = Color.Hex("fff0d0");
    private static readonly Color rhombusHalfLight = Color.Hex("ecd2a6");
    private static readonly Color rhombusHalfShade = Color.Hex("d3b27f");
    private static readonly Color rhombusShade = Color.Hex("ab8455");
    private static readonly Color hotRhombus = Color.Hex("ffae54");
    private static readonly Color hollowGrain = Color.Hex("9a6a40").Fade(0.3f);
    private static readonly Color grain = Color.Hex("c98a52").Fade(0.55f);

    [Copied] public float radius { get; set { field = value; Redraw(); } } = 12;

    /// <summary>How high the snow lies on it; none at 0.</summary>
    [Copied] public float snow { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Lies within the plate, so that neighbours keep their distance; else the frame stands out a little.</summary>
    [Copied] public bool isInside { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>A golden strip runs round it, within the frame.</summary>
    [Copied] public bool isMarked { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>What colour its frame is painted; bare wood if that is clear.</summary>
    [Copied] public Color paint { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>It glows red.</summary>
    [Copied] public bool isEmber { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Nothing lies in it: it is hollowed out, and its frame is quieter.</summary>
    [Copied] public bool isHollow { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Each hollow has another grain.</summary>
    [Copied] public int seed { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>It has the crown of the windows of the house, with a pale rhombus in it.</summary>
    [Copied] public bool isCarved { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>0 to 1: how much the frame stands out from the board. What matters less is framed more quietly.</summary>
    [Copied] public float strength { get; set { if (field == value) return; field = value; Redraw(); } } = 1;

    /// <summary>Off, it is a frame with nothing in it.</summary>
    [Copied] public bool isStained { get; set { if (field == value) return; field = value; Redraw(); } } = true;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var round = MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2);
        var facets = isEmber ? ember : isMarked ? marked : frame;
        var inwards = isInside && !isMarked ? Reach : 0;
        var cutter = new KnifeFrame(mesh, area, round, new(seed + (int)area.Width))
        {
            Inwards = inwards,
            Strength = isHollow && !isMarked ? HollowStrength * strength : strength,
            Opacity = Color.A,
            Paint = paint,
        };
        if (isStained)
        {
            cutter.Halo(Reach, glows: isEmber);
            Stain(mesh, cutter, area, -facets[^1].To);
        }
        cutter.Cut(facets);
        if (isCarved && area.Width > NarrowestCrowned)
        {
            var crown = WindowCrown.HeightOn(area);
            cutter.Crown(facets, crown);
            DrawRhombus(mesh, area, inwards, crown, Color.A, heat: isEmber ? RhombusHeat : 0);
        }
        if (snow > 0) LaySnow(mesh, area);
    }

    private void LaySnow(UiMesh mesh, Rect area)
    {
        var edge = new Rect(area.X + SnowInset, area.Y, area.Width - 2 * SnowInset, area.Height - SnowOverEdge);
        LyingSnow.Draw(mesh, edge, snow, new((int)area.Width * 7919 + (int)area.Height * 131), Color.A);
    }

    /// <summary>In the middle of a crown, with a groove round it; each of its four facets takes the light as it lies.</summary>
    internal static void DrawRhombus(UiMesh mesh, Rect area, float inwards, float crown, float opacity, float heat)
    {
        var at = new Vector2(area.Center.X, area.Y + area.Height - inwards + RhombusHeight + RhombusShare * crown);
        var half = new Vector2(RhombusSize * crown);
        Facets(mesh, at, half + new Vector2(Groove), groove, groove, groove, groove, opacity, heat: 0);
        Facets(mesh, at, half, rhombusLight, rhombusHalfLight, rhombusShade, rhombusHalfShade, opacity, heat);
    }

    /// <summary>Clockwise from the upper left one.</summary>
    private static void Facets(UiMesh mesh, Vector2 at, Vector2 half, Color a, Color b, Color c, Color d, float opacity, float heat)
    {
        Span<Vector2> tips = [new(-half.X, 0), new(0, half.Y), new(half.X, 0), new(0, -half.Y)];
        Span<Color> colors = [a, b, c, d];
        for (var i = 0; i < 4; i++)
        {
            var color = Color.Lerp(colors[i], hotRhombus, heat).Fade(opacity);
            var first = mesh.Point(at, color);
            mesh.Point(at + tips[i], color);
            mesh.Point(at + tips[(i + 1) % 4], color);
            mesh.Triangle(first, first + 1, first + 2);
        }
    }

    private void Stain(UiMesh mesh, KnifeFrame cutter, Rect area, float inset)
    {
        var (top, bottom) = isHollow ? (hollowTop, hollowBottom) : isEmber ? (EmberTop, EmberBottom) : (StainTop, StainBottom);
        cutter.Fill(inset, top, bottom);
        var face = Grown(area, -inset - cutter.Inwards);
        if (isHollow)
        {
            WoodGrain.DrawRoundKnot(mesh, face, new(seed), hollowGrain.Fade(Color.A));
            cutter.Shade(inset, HollowDepth, hollowShadow);
        }
        if (isHollow || face.Width < GrainyFrom * face.Height) return;
        var dice = new Dice((int)area.Width);
        var boards = MathF.Max(1, MathF.Round(face.Height / BoardHeight));
        var board = face with { Height = face.Height / boards };
        for (; board.Y < face.Y + face.Height - 1; board.Y += board.Height) WoodGrain.Draw(mesh, board, dice, grain.Fade(Color.A));
    }

    internal static Rect Grown(Rect area, float by) => new(area.X - by, area.Y - by, area.Width + 2 * by, area.Height + 2 * by);
}
