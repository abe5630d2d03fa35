namespace Zumel.Interface;

/// <summary>A board of warm wood with grain, bevelled edges and snow lying on it. Each seed grows another board.</summary>
public class CarvedPlank : Graphic
{
    public const float Corner = 9;
    private const float Bevel = 3.5f;
    private const float NailInset = 12;
    private const float LowestNailed = 60;      // a lower board has no room for nails beside its text

    [Copied] public int seed { get; set { field = value; Redraw(); } }

    [Copied] public PlankWood wood { get; set { field = value; Redraw(); } } = PlankWood.Pine;

    /// <summary>How high the snow lies; none at 0.</summary>
    [Copied] public float snow { get; set { field = value; Redraw(); } } = 9;

    /// <summary>0 to 1: lit by a lamp, as under the pointer.</summary>
    [Copied] public float glow { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var dice = new Dice(seed * 7919 + 17);
        Board(mesh, Inset(area, -2, 3), Color.Black.Fade(0.3f), Color.Black.Fade(0.3f));         // its shadow on the wall
        Board(mesh, area, Warm(wood.Shine), Warm(wood.Edge));
        var face = Inset(area, Bevel, 0);
        Board(mesh, face, Warm(wood.Light), Warm(wood.Dark));
        WoodGrain.Draw(mesh, face, dice, Warm(wood.Grain));
        if (area.Height >= LowestNailed) DrawNails(mesh, face);
        if (snow > 0) LyingSnow.Draw(mesh, area, snow, dice, Color.A);
    }

    private Color Warm(Color color) => Color.Lerp(color, new(1, 0.86f, 0.6f), glow * 0.28f) with { A = Color.A };

    private static Rect Inset(Rect area, float by, float down) =>
        new(area.X + by, area.Y + by - down, area.Width - 2 * by, area.Height - 2 * by);

    /// <summary>Cut corners, as a plane leaves them.</summary>
    private static void Board(UiMesh mesh, Rect area, Color top, Color bottom)
    {
        var right = area.X + area.Width;
        var upper = area.Y + area.Height;
        var cut = MathF.Min(Corner, area.Height / 3);
        Span<Vector2> outline =
        [
            new(area.X + cut, area.Y), new(area.X, area.Y + cut), new(area.X, upper - cut), new(area.X + cut, upper),
            new(right - cut, upper), new(right, upper - cut), new(right, area.Y + cut), new(right - cut, area.Y),
        ];
        var first = mesh.Count;
        foreach (var at in outline) mesh.Point(at, Color.Lerp(bottom, top, (at.Y - area.Y) / area.Height));
        for (var i = 2; i < outline.Length; i++) mesh.Triangle(first, first + i - 1, first + i);
    }

    private void DrawNails(UiMesh mesh, Rect face)
    {
        foreach (var x in (ReadOnlySpan<float>)[face.X + NailInset, face.X + face.Width - NailInset])
        {
            Nail(mesh, new(x, face.Y + NailInset));
            Nail(mesh, new(x, face.Y + face.Height - NailInset));
        }
    }

    private void Nail(UiMesh mesh, Vector2 at)
    {
        Disc(mesh, at + new Vector2(0, -1), 4, Warm(wood.Edge));
        Disc(mesh, at, 3, new(0.42f, 0.42f, 0.46f, Color.A));
        Disc(mesh, at + new Vector2(-0.8f, 0.9f), 1.2f, new(0.85f, 0.87f, 0.92f, Color.A));
    }

    private static void Disc(UiMesh mesh, Vector2 middle, float radius, Color color)
    {
        const int parts = 14;
        var first = mesh.Count;
        for (var i = 0; i < parts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / parts);
            mesh.Point(middle + new Vector2(cos, sin) * radius, color);
            if (i > 1) mesh.Triangle(first, first + i - 1, first + i);
        }
    }
}
