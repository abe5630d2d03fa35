namespace Zumel.Interface;

/// <summary>A symbol built of plain shapes in a box of 100 x 100, which lies in the middle of the rectangle. y points up.</summary>
public abstract class LineArt : Graphic
{
    private UiMesh? mesh;
    private Rect bounds;

    /// <summary>Fills the whole rectangle in place of a square in its middle.</summary>
    protected virtual bool Stretches => false;

    /// <summary>What the next shapes are drawn with.</summary>
    protected Color ink;

    /// <summary>0 to 1: how much darker the next shapes become towards their feet, as round things do.</summary>
    protected float shade;

    protected sealed override void Draw(UiMesh mesh)
    {
        this.mesh = mesh;
        bounds = Rect.Local;
        ink = Color;
        shade = 0;
        Draw();
        this.mesh = null;
    }

    protected abstract void Draw();

    protected Vector2 P(Vector2 p)
    {
        var corner = new Vector2(bounds.X, bounds.Y);
        if (Stretches) return corner + Vector2.Clamp(p, default, new(100)) / 100 * new Vector2(bounds.Width, bounds.Height);
        return bounds.Center + (p - new Vector2(50)) * (MathF.Min(bounds.Width, bounds.Height) / 100);
    }

    /// <summary>Every point must be visible from the first one.</summary>
    protected void Poly(params ReadOnlySpan<(float X, float Y)> points)
    {
        var first = mesh!.Count;
        var (low, high) = (float.MaxValue, float.MinValue);
        if (shade > 0)
            foreach (var (_, y) in points) (low, high) = (MathF.Min(low, y), MathF.Max(high, y));
        foreach (var (x, y) in points) mesh.Point(P(new(x, y)), shade > 0 ? Shaded((high - y) / MathF.Max(1, high - low)) : ink);
        for (var i = 2; i < points.Length; i++) mesh.Triangle(first, first + i - 1, first + i);
    }

    private Color Shaded(float down) => Color.Lerp(ink, Color.Black with { A = ink.A }, shade * down);

    protected void Box(float x, float y, float width, float height) =>
        Poly((x, y), (x + width, y), (x + width, y + height), (x, y + height));

    protected void Circle(float x, float y, float radius, int count = 24)
    {
        Span<(float, float)> points = stackalloc (float, float)[count];
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            points[i] = (x + radius * cos, y + radius * sin);
        }
        Poly(points);
    }

    /// <summary>A stroke with square ends.</summary>
    protected void Line((float X, float Y) a, (float X, float Y) b, float width)
    {
        var (x, y) = SideOf(a, b, width / 2);
        Poly((a.X - x, a.Y - y), (b.X - x, b.Y - y), (b.X + x, b.Y + y), (a.X + x, a.Y + y));
    }

    protected void Lines(float width, params ReadOnlySpan<(float X, float Y)> points)
    {
        for (var i = 1; i < points.Length; i++) Line(points[i - 1], points[i], width);
    }

    /// <summary>A stroke with round ends.</summary>
    protected void Stroke((float X, float Y) a, (float X, float Y) b, float width)
    {
        const int halfCircle = 12;
        var (x, y) = SideOf(a, b, width / 2);
        if (x == 0 && y == 0)
        {
            Circle(a.X, a.Y, width / 2);
            return;
        }
        var from = MathF.Atan2(y, x);
        Span<(float, float)> points = stackalloc (float, float)[2 * halfCircle + 2];
        for (var i = 0; i <= halfCircle; i++)
        {
            var (sin, cos) = MathF.SinCos(from + i * MathF.PI / halfCircle);
            points[i] = (a.X + cos * width / 2, a.Y + sin * width / 2);
            points[halfCircle + 1 + i] = (b.X - cos * width / 2, b.Y - sin * width / 2);
        }
        Poly(points);
    }

    /// <summary>A bent stroke round a point; angles in degrees, counted from the right over the top.</summary>
    protected void Arc(float x, float y, float radius, float width, int parts, float start = 0, float sweep = 360)
    {
        for (var i = 0; i < parts; i++) Stroke(At(i), At(i + 1), width);

        (float, float) At(int part)
        {
            var (sin, cos) = MathF.SinCos((start + sweep * part / parts) * MathF.PI / 180);
            return (x + radius * cos, y + radius * sin);
        }
    }

    private static (float X, float Y) SideOf((float X, float Y) a, (float X, float Y) b, float length)
    {
        var along = new Vector2(b.X - a.X, b.Y - a.Y);
        if (along.Length() <= 1e-5f) return default;
        along *= length / along.Length();
        return (-along.Y, along.X);
    }
}
