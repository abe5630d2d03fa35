namespace Zumel.Interface;

/// <summary>The rim round a plate of the HUD: a thin bead of wood, or embers while the father is after the boy.</summary>
public class CarvedRim : Graphic
{
    public const float Overlap = 1.8f;          // so far it reaches over the plate
    private const int BareLayers = 4;           // of the wood, without the light
    private const float SmallRadius = 20;
    private const float SnowInset = 5;          // from the rounded corners

    /// <param name="Out">How far from the plate's edge.</param>
    private readonly record struct Layer(float Out, Color Top, Color Bottom);

    private static readonly Color lamp = Color.Hex("a8622a");       // its warm light on the plate

    // From outside to inside, lit from above.
    private static readonly Layer[] wood =
    [
        new(4, Color.Hex("5b3518"), Color.Hex("3a2110")),
        new(2.3f, Color.Hex("eab377"), Color.Hex("ad7440")),
        new(0, Color.Hex("b87a43"), Color.Hex("7d4f2a")),
        new(-Overlap, Color.Hex("4f2f18"), Color.Hex("33200f")),
        new(-Overlap - 0.4f, lamp.Fade(0), lamp.Fade(0)),
        new(-7, lamp.Fade(0.3f), lamp.Fade(0.3f)),
        new(-17, lamp.Fade(0), lamp.Fade(0)),
    ];
    private static readonly Color heat = Color.Hex("ff3b1f");
    private static readonly Color ash = Color.Hex("4a0c06");         // dark, for the letters' sake
    private static readonly Layer[] embers =
    [
        new(20, heat.Fade(0), heat.Fade(0)),
        new(9, heat.Fade(0.4f), heat.Fade(0.4f)),
        new(4, heat.Fade(0.9f), heat.Fade(0.9f)),
        new(1, Color.Hex("ffb066"), Color.Hex("ff7a45")),
        new(-1.5f, heat, heat),
        new(-9, ash.Fade(0.6f), ash.Fade(0.6f)),
        new(-GameplayHudTheme.MoodHeight / 2, ash.Fade(0.45f), ash.Fade(0.45f)),     // to the middle of his board
    ];

    [Copied] public float radius { get; set { field = value; Redraw(); } } = 12;

    /// <summary>How high the snow lies on it; none at 0.</summary>
    [Copied] public float snow { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public bool glows { get; set { field = value; Redraw(); } }

    /// <summary>Off, it leaves the plate clear for a line that marks it.</summary>
    [Copied] public bool hasLamp { get; set { field = value; Redraw(); } } = true;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var layers = glows ? embers : hasLamp ? wood : wood.AsSpan(0, BareLayers);
        var round = MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2);
        for (var i = 0; i <= WinterPanelGraphic.Outline; i++)
        {
            if (round < SmallRadius && i % (WinterPanelGraphic.Segments + 1) % 2 == 1) continue;     // half the points do
            foreach (var (beyond, top, bottom) in layers)
            {
                var grown = new Rect(area.X - beyond, area.Y - beyond, area.Width + 2 * beyond, area.Height + 2 * beyond);
                var at = WinterPanelGraphic.Corner(grown, round + beyond, i % WinterPanelGraphic.Outline);
                mesh.Point(at, Color.Lerp(bottom, top, Math.Clamp((at.Y - area.Y) / area.Height, 0, 1)).Fade(Color.A));
            }
            if (i == 0) continue;
            for (var here = mesh.Count - layers.Length; here < mesh.Count - 1; here++)
            {
                mesh.Triangle(here - layers.Length, here - layers.Length + 1, here + 1);
                mesh.Triangle(here - layers.Length, here + 1, here);
            }
        }
        if (snow > 0) LyingSnow.Draw(mesh, new(area.X + SnowInset, area.Y, area.Width - 2 * SnowInset, area.Height + 2), snow, new((int)area.Width), Color.A);
    }
}
