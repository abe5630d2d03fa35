namespace Zumel.Snowman;

/// <summary>A ring that fills clockwise from the top, set in thin brass.</summary>
public class SnowmanRingGraphic : Graphic
{
    private const int Segments = 64;
    private const float Margin = 2;             // canvas units
    private const float Width = 5;              // canvas units
    private const float Brass = 1.4f;           // on either side of it
    private static readonly Color brass = Color.Hex("c08a3e");
    private static readonly Color empty = new(0.08f, 0.11f, 0.14f, 0.8f);

    public float Progress
    {
        get;
        set
        {
            if (Maths.Near(field, value)) return;
            field = Math.Clamp(value, 0, 1);
            Redraw();
        }
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var outer = MathF.Min(area.Width, area.Height) / 2 - Margin;
        Circle(mesh, area.Center, outer, brass);
        Circle(mesh, area.Center, outer - Width - Brass, brass);
        var filled = MathF.Ceiling(Progress * Segments);
        for (var i = 0; i < Segments; i++)
        {
            var color = i < filled ? Color.White : empty;
            var a = Towards(i);
            var b = Towards(i + 1);
            var first = mesh.Point(area.Center + a * (outer - Width), color);
            mesh.Point(area.Center + a * outer, color);
            mesh.Point(area.Center + b * outer, color);
            mesh.Point(area.Center + b * (outer - Width), color);
            mesh.Triangle(first, first + 1, first + 2);
            mesh.Triangle(first, first + 2, first + 3);
        }
    }

    private static void Circle(UiMesh mesh, Vector2 middle, float inner, Color color)
    {
        for (var i = 0; i <= Segments; i++)
        {
            mesh.Point(middle + Towards(i) * inner, color);
            mesh.Point(middle + Towards(i) * (inner + Brass), color);
            if (i > 0) mesh.Bridge();
        }
    }

    private static Vector2 Towards(int step)
    {
        var (sin, cos) = MathF.SinCos(step * MathF.Tau / Segments);
        return new(sin, cos);
    }
}
