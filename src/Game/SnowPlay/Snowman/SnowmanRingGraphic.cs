namespace Zumel.Snowman;

/// <summary>A ring that fills clockwise from the top: a groove in a turned ring of wood, and what fills it is set in gold.</summary>
public class SnowmanRingGraphic : Graphic
{
    private const int Segments = 64;
    private const float Margin = 2;             // canvas units
    private const float Width = 5;              // canvas units
    private const float Wood = 4;               // on either side of it
    private const float Gold = 1.5f;            // of its width, on either side of what is filled
    private static readonly Color outline = Color.Hex("2a170b");
    private static readonly Color dark = Color.Hex("5f3c22");
    private static readonly Color lit = Color.Hex("d9a873");
    private static readonly Color ground = Color.Hex("f09a4a");      // shines through where it is empty
    private static readonly Color gold = Color.Hex("f0ad3c");
    private static readonly Color empty = new(0.08f, 0.11f, 0.14f, 0.8f);
    private static readonly Vector2 light = Vector2.Normalize(new(-0.35f, 1));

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
        var inner = outer - Width;
        Circle(mesh, area.Center, inner - Wood, outer + Wood, 0, outline, outline);
        Circle(mesh, area.Center, inner, outer, 0, ground, ground);
        Circle(mesh, area.Center, outer - 0.5f, outer + Wood - 1, 1, dark, lit);
        Circle(mesh, area.Center, inner - Wood + 1, inner + 0.5f, -1, dark, lit);
        var filled = MathF.Ceiling(Progress * Segments);
        for (var i = 0; i < Segments; i++) Segment(mesh, area.Center, i, inner, outer, i < filled ? Color.White : empty);
        for (var i = 0; i < filled; i++)
        {
            Segment(mesh, area.Center, i, inner, inner + Gold, gold);
            Segment(mesh, area.Center, i, outer - Gold, outer, gold);
        }
    }

    private static void Segment(UiMesh mesh, Vector2 middle, int i, float inner, float outer, Color color)
    {
        var a = Towards(i);
        var b = Towards(i + 1);
        var first = mesh.Point(middle + a * inner, color);
        mesh.Point(middle + a * outer, color);
        mesh.Point(middle + b * outer, color);
        mesh.Point(middle + b * inner, color);
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first, first + 2, first + 3);
    }

    /// <param name="lean">1 when it leans outwards, -1 when it leans inwards.</param>
    private static void Circle(UiMesh mesh, Vector2 middle, float inner, float outer, int lean, Color dark, Color lit)
    {
        for (var i = 0; i <= Segments; i++)
        {
            var way = Towards(i);
            var color = Color.Lerp(dark, lit, 0.5f + lean * Vector2.Dot(way, light) / 2);
            mesh.Point(middle + way * inner, color);
            mesh.Point(middle + way * outer, color);
            if (i > 0) mesh.Bridge();
        }
    }

    private static Vector2 Towards(int step)
    {
        var (sin, cos) = MathF.SinCos(step * MathF.Tau / Segments);
        return new(sin, cos);
    }
}
