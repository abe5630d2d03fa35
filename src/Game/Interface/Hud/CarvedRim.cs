namespace Zumel.Interface;

/// <summary>Makes a plate of the HUD a small carved board: a thin bead of wood round it, and a dark stain with grain on it.</summary>
public class CarvedRim : Graphic
{
    private const float Overlap = 1.8f;         // so far the bead reaches over the plate
    private const float Reach = 4;              // and so far out
    private const float SmallRadius = 20;
    private const float SnowInset = 5;          // from the rounded corners
    private const float MarkWidth = 5;          // of a golden line within the plate that marks it
    private const float SnowOverEdge = 1.5f;    // it hangs over the bead, or it would seem to float
    private const float Rhombus = 3.8f;         // half of one
    private const float RhombusDepth = 3;       // of its middle within the plate's edge
    private const float Groove = 1.2f;          // round it
    private const float GrainyFrom = 1.1f;      // times as wide as high: a button or a full pocket is too small for grain
    private const float BoardHeight = 75;       // about so much of a plate has the grain of one board
    private const int HollowLines = 3;          // of grain, each a long thin rhombus
    private const float HollowLine = 1.1f;      // half its thickness
    private const float HollowGrain = 0.26f;    // opacity

    /// <param name="Out">How far from the plate's edge.</param>
    private readonly record struct Layer(float Out, Color Top, Color Bottom);

    // From outside to inside, lit from above.
    private static readonly Layer[] bead =
    [
        new(Reach, Color.Hex("5b3518"), Color.Hex("3a2110")),
        new(2.3f, Color.Hex("eab377"), Color.Hex("ad7440")),
        new(0, Color.Hex("b87a43"), Color.Hex("7d4f2a")),
        new(-Overlap, Color.Hex("4f2f18"), Color.Hex("33200f")),
    ];

    // Likewise. Its colours run into each other, so that its round corners are smooth.
    private static readonly Layer[] marked =
    [
        new(Reach, Color.Hex("5b3518"), Color.Hex("3a2110")),
        new(2.3f, Color.Hex("eab377"), Color.Hex("ad7440")),
        new(0.7f, Color.Hex("4f2f18"), Color.Hex("33200f")),
        new(-0.6f, Color.Hex("ffd98a"), Color.Hex("e0a548")),
        new(-2.2f, Color.Hex("fff6dc"), Color.Hex("ffe6ae")),
        new(-3.8f, Color.Hex("ffd98a"), Color.Hex("e0a548")),
        new(-MarkWidth, Color.Hex("4f2f18"), Color.Hex("33200f")),
    ];

    private static readonly Color hollowGround = Color.Hex("533620");

    // An empty place: a flat edge round a shallow hollow, in which the shadow lies above and the light below.
    private static readonly Layer[] hollow =
    [
        new(Reach, Color.Hex("4a2d18"), Color.Hex("33200f")),
        new(2.6f, Color.Hex("85592f"), Color.Hex("6b4628")),
        new(-1.4f, Color.Hex("2a180c"), Color.Hex("9a6a40")),
        new(-8, hollowGround, hollowGround),
    ];

    public static readonly Color StainTop = Color.Hex("5f371b").Fade(0.8f);
    public static readonly Color StainBottom = Color.Hex("341c0e").Fade(0.8f);
    private static readonly Color groove = Color.Hex("3a2110");
    private static readonly Color litFacet = Color.Hex("f0c48e");
    private static readonly Color darkFacet = Color.Hex("b57c46");
    private static readonly Color grain = Color.Hex("c98a52").Fade(0.55f);

    [Copied] public float radius { get; set { field = value; Redraw(); } } = 12;

    /// <summary>How high the snow lies on it; none at 0.</summary>
    [Copied] public float snow { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Lies within the plate, so that neighbours keep their distance; else the bead stands out a little.</summary>
    [Copied] public bool isInside { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>A golden line runs round it, within the bead.</summary>
    [Copied] public bool isMarked { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Nothing lies in it: it is a shallow hollow in quiet wood.</summary>
    [Copied] public bool isHollow { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>Each hollow has another grain.</summary>
    [Copied] public int seed { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>A rhombus sits on each corner, as on the window frames of the house.</summary>
    [Copied] public bool isCarved { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>0 to 1: how much the bead stands out from the board. What matters less is framed more quietly.</summary>
    [Copied] public float strength { get; set { if (field == value) return; field = value; Redraw(); } } = 1;

    /// <summary>Off, it is a frame with nothing in it.</summary>
    [Copied] public bool isStained { get; set { if (field == value) return; field = value; Redraw(); } } = true;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var round = MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2);
        var layers = isMarked ? marked : isHollow ? hollow : bead;
        var inwards = isInside && !isMarked ? Reach : 0;
        if (isStained) Stain(mesh, area, round, inwards - layers[^1].Out);
        for (var i = 0; i <= WinterPanelGraphic.Outline; i++)
        {
            if (IsSpared(i, round)) continue;
            foreach (var (outwards, top, bottom) in layers)
            {
                var beyond = outwards - inwards;
                var at = WinterPanelGraphic.Corner(Grown(area, beyond), round + beyond, i % WinterPanelGraphic.Outline);
                var height = isHollow && !isMarked ? Upwards(i) : Math.Clamp((at.Y - area.Y) / area.Height, 0, 1);
                var quiet = Color.Lerp(StainBottom, StainTop, height) with { A = 1 };
                mesh.Point(at, Color.Lerp(quiet, Color.Lerp(bottom, top, height), strength).Fade(Color.A));
            }
            if (i > 0) Join(mesh, layers.Length);
        }
        if (isCarved) Carve(mesh, area, round);
        if (snow > 0) LaySnow(mesh, area, snow, Color.A);
    }

    /// <summary>1 along the upper edge, 0 along the lower one, and one half at the sides.</summary>
    private static float Upwards(int point)
    {
        var corner = point % WinterPanelGraphic.Outline / (WinterPanelGraphic.Segments + 1);
        var step = point % (WinterPanelGraphic.Segments + 1) / (float)WinterPanelGraphic.Segments;
        return (1 + MathF.Sin((corner + step) * MathF.PI / 2)) / 2;
    }

    internal static void LaySnow(UiMesh mesh, Rect area, float height, float opacity)
    {
        var edge = new Rect(area.X + SnowInset, area.Y, area.Width - 2 * SnowInset, area.Height - SnowOverEdge);
        LyingSnow.Draw(mesh, edge, height, new((int)area.Width * 7919), opacity);
    }

    private void Carve(UiMesh mesh, Rect area, float round)
    {
        for (var corner = 0; corner < 4; corner++)
        {
            var middle = corner * (WinterPanelGraphic.Segments + 1) + WinterPanelGraphic.Segments / 2;
            var at = WinterPanelGraphic.Corner(Grown(area, -RhombusDepth), round - RhombusDepth, middle);
            DrawRhombus(mesh, at, Rhombus, Color.A);
        }
    }

    /// <summary>With a groove round it; its upper half takes the light.</summary>
    internal static void DrawRhombus(UiMesh mesh, Vector2 at, float half, float opacity)
    {
        Facets(mesh, at, half + Groove, groove.Fade(opacity), groove.Fade(opacity));
        Facets(mesh, at, half, litFacet.Fade(opacity), darkFacet.Fade(opacity));
    }

    private static void Facets(UiMesh mesh, Vector2 at, float half, Color upper, Color lower)
    {
        foreach (var (way, color) in (ReadOnlySpan<(int, Color)>)[(1, upper), (-1, lower)])
        {
            var first = mesh.Point(at - new Vector2(half, 0), color);
            mesh.Point(at + new Vector2(0, way * half), color);
            mesh.Point(at + new Vector2(half, 0), color);
            mesh.Triangle(first, first + 1, first + 2);
        }
    }

    /// <summary>Fills what lies between the last two rows of points, from the outermost layer to the innermost.</summary>
    internal static void Join(UiMesh mesh, int layers)
    {
        for (var here = mesh.Count - layers; here < mesh.Count - 1; here++)
        {
            mesh.Triangle(here - layers, here - layers + 1, here + 1);
            mesh.Triangle(here - layers, here + 1, here);
        }
    }

    private void Stain(UiMesh mesh, Rect area, float round, float inset)
    {
        var (top, bottom) = isHollow ? (hollowGround, hollowGround) : (StainTop, StainBottom);
        var face = Grown(area, -inset);
        var first = mesh.Count;
        for (var i = 0; i < WinterPanelGraphic.Outline; i++)
        {
            if (IsSpared(i, round)) continue;
            var at = WinterPanelGraphic.Corner(face, round - inset, i);
            mesh.Point(at, Color.Lerp(bottom, top, (at.Y - face.Y) / face.Height).Fade(Color.A));
            if (mesh.Count > first + 2) mesh.Triangle(first, mesh.Count - 2, mesh.Count - 1);
        }
        if (isHollow) DrawHollowGrain(mesh, face);
        if (isHollow || face.Width < GrainyFrom * face.Height) return;
        var dice = new Dice((int)area.Width);
        var boards = MathF.Max(1, MathF.Round(face.Height / BoardHeight));
        var board = face with { Height = face.Height / boards };
        for (; board.Y < face.Y + face.Height - 1; board.Y += board.Height) WoodGrain.Draw(mesh, board, dice, grain.Fade(Color.A));
    }

    /// <summary>A small corner needs only half the points.</summary>
    private bool IsSpared(int point, float round) => round < SmallRadius && !isMarked && point % (WinterPanelGraphic.Segments + 1) % 2 == 1;

    private void DrawHollowGrain(UiMesh mesh, Rect face)
    {
        var dice = new Dice(seed);
        for (var line = 0; line < HollowLines; line++)
        {
            var y = face.Y + face.Height * (line + dice.Range(0.1f, 0.9f)) / HollowLines;
            var middle = new Vector2(face.X + face.Width * dice.Range(0.2f, 0.8f), y);
            var thickness = new Vector2(0, HollowLine);
            var first = mesh.Point(new(face.X, y + dice.Range(-2, 2f)), grain.Fade(0));
            mesh.Point(middle + thickness, grain.Fade(HollowGrain * Color.A));
            mesh.Point(new(face.X + face.Width, y + dice.Range(-2, 2f)), grain.Fade(0));
            mesh.Point(middle - thickness, grain.Fade(HollowGrain * Color.A));
            mesh.Triangle(first, first + 1, first + 3);
            mesh.Triangle(first + 1, first + 2, first + 3);
        }
    }

    internal static Rect Grown(Rect area, float by) => new(area.X - by, area.Y - by, area.Width + 2 * by, area.Height + 2 * by);
}
