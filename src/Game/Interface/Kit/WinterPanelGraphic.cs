namespace Zumel.Interface;

/// <summary>The rounded surface under every menu and HUD part. The graphic's own colour is that of its upper edge.</summary>
public class WinterPanelGraphic : Graphic
{
    internal const int Segments = 8;
    internal const int Outline = 4 * (Segments + 1);
    private const int ManySegments = 24;        // of a large circle, whose corners would be seen
    private const int FramedSegments = 3;       // the frame covers its corners
    private const float LargeRadius = 60;
    private const float UnderFrame = 2;         // so far it stays within a frame, or it would darken the soft edge of that
    private const float ThinnestBorder = 1.8f;  // pixels, on wide bars

    /// <summary>When it is not clear, the panel glows or darkens towards this in its middle.</summary>
    [Copied] public Color centerTint { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public Color bottom { get; set { if (field == value) return; field = value; Redraw(); } } = new(0.22f, 0.28f, 0.35f, 0.95f);
    [Copied] public Color border { get; set { if (field == value) return; field = value; Redraw(); } } = new(0.84f, 0.86f, 0.85f, 0.65f);
    [Copied] public float radius { get; set { if (field == value) return; field = value; Redraw(); } } = 22;
    [Copied] public float stroke { get; set { if (field == value) return; field = value; Redraw(); } } = 1.25f;

    /// <summary>A frame of wood covers its border, which is then not drawn.</summary>
    [Copied] public bool isFramed { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>One colour from top to bottom.</summary>
    public void Fill(Color color)
    {
        Color = color;
        bottom = color;
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = isFramed ? CarvedRim.Grown(Rect.Local, -UnderFrame) : Rect.Local;
        var segments = radius > LargeRadius && MathF.Min(area.Width, area.Height) > 2 * LargeRadius ? ManySegments : isFramed ? FramedSegments : Segments;
        var outline = 4 * (segments + 1);
        mesh.Point(area.Center, centerTint.A > 0 ? centerTint : Shade(area, area.Center.Y));
        for (var i = 0; i < outline; i++)
        {
            var at = Corner(area, radius, i, segments);
            mesh.Point(at, Shade(area, at.Y));
        }
        for (var i = 0; i < outline; i++) mesh.Triangle(0, 1 + i, 1 + (i + 1) % outline);
        if (isFramed || stroke <= 0 || border.A <= 0) return;

        var width = BorderWidth(area);
        var inner = new Rect(area.X + width, area.Y + width, area.Width - 2 * width, area.Height - 2 * width);
        var first = mesh.Count;
        for (var i = 0; i < outline; i++)
        {
            mesh.Point(Corner(area, radius, i, segments), border);
            mesh.Point(Corner(inner, radius - width, i, segments), border);
        }
        for (var i = 0; i < outline; i++)
        {
            var a = first + 2 * i;
            var b = first + 2 * ((i + 1) % outline);
            mesh.Triangle(a, b, a + 1);
            mesh.Triangle(b, b + 1, a + 1);
        }
    }

    private float BorderWidth(Rect area)
    {
        if (area.Height < 24 || area.Width < 2 * area.Height || Canvas?.Root.IsInWorld != false) return stroke;
        var scale = Rect.PixelsPerUnit;
        return MathF.Min(area.Height / 4, MathF.Max(stroke, ThinnestBorder / MathF.Max(0.01f, MathF.Min(scale.X, scale.Y))));
    }

    private Color Shade(Rect area, float y) => Color.Lerp(bottom, Color, area.Height > 0 ? (y - area.Y) / area.Height : 0);

    /// <summary>Around the outline from the right edge over the top.</summary>
    internal static Vector2 Corner(Rect area, float radius, int point, int segments = Segments)
    {
        radius = MathF.Max(0, MathF.Min(radius, MathF.Min(area.Width, area.Height) / 2));
        var corner = point / (segments + 1);
        var step = point % (segments + 1);
        var (sin, cos) = MathF.SinCos((corner + (float)step / segments) * MathF.PI / 2);
        var x = corner is 0 or 3 ? area.X + area.Width - radius : area.X + radius;
        var y = corner < 2 ? area.Y + area.Height - radius : area.Y + radius;
        return new(x + radius * cos, y + radius * sin);
    }
}
