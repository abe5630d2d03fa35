namespace Zumel.Interface;

/// <summary>The dark ground of lines that stand over the picture: a small carved board with pointed ends and a rhombus in each.</summary>
public class Plaque : Graphic
{
    public const float End = 22;                // of each, clear of the text
    private const float Point = 11;
    private const float Rhombus = 3.6f;
    private const float Line = 1.2f;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        Board(mesh, area, 0, GameplayHudTheme.Fill);
        Board(mesh, area, 0, CarvedRim.StainTop);
        var gold = WinterMenuLayout.Gold.Fade(0.75f);
        Edge(mesh, area, gold.Fade(0.5f));
        foreach (var x in (ReadOnlySpan<float>)[area.X + Point + 1, area.X + area.Width - Point - 1])
        {
            var first = mesh.Point(new(x - Rhombus, area.Center.Y), gold);
            mesh.Point(new(x, area.Center.Y + Rhombus), gold);
            mesh.Point(new(x + Rhombus, area.Center.Y), gold);
            mesh.Point(new(x, area.Center.Y - Rhombus), gold);
            mesh.Triangle(first, first + 1, first + 2);
            mesh.Triangle(first, first + 2, first + 3);
        }
    }

    private static Vector2 Corner(Rect area, int i, float inset)
    {
        var (right, top) = (area.X + area.Width, area.Y + area.Height);
        return (i % 6) switch
        {
            0 => new(area.X + 1.3f * inset, area.Center.Y),
            1 => new(area.X + Point, top - inset),
            2 => new(right - Point, top - inset),
            3 => new(right - 1.3f * inset, area.Center.Y),
            4 => new(right - Point, area.Y + inset),
            _ => new(area.X + Point, area.Y + inset),
        };
    }

    private static void Board(UiMesh mesh, Rect area, float inset, Color color)
    {
        var first = mesh.Count;
        for (var i = 0; i < 6; i++) mesh.Point(Corner(area, i, inset), color);
        for (var i = 2; i < 6; i++) mesh.Triangle(first, first + i - 1, first + i);
    }

    private static void Edge(UiMesh mesh, Rect area, Color color)
    {
        for (var i = 0; i <= 6; i++)
        {
            mesh.Point(Corner(area, i, 0), color);
            mesh.Point(Corner(area, i, Line), color);
            if (i > 0) mesh.Bridge();
        }
    }
}
