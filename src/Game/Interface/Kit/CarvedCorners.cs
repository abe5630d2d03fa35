namespace Zumel.Interface;

/// <summary>The ornament in the corners of every sheet and slate: a carved rhombus, with a leaf along each edge as on the window frames of the house.</summary>
public class CarvedCorners : Graphic
{
    private const float Share = 0.04f;          // of the shorter side
    private const float Smallest = 6;
    private const float Largest = 15;
    private const float LeafRoom = 14;          // rhombi: along a shorter edge there is no leaf, it would crowd the text

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var size = Math.Clamp(Share * MathF.Min(area.Width, area.Height), Smallest, Largest);
        foreach (var x in (ReadOnlySpan<int>)[-1, 1])
            foreach (var y in (ReadOnlySpan<int>)[-1, 1])
            {
                var corner = area.Center + new Vector2(x * area.Width, y * area.Height) / 2;
                var at = corner - new Vector2(x, y) * size;
                Rhombus(mesh, at, Vector2.UnitX, 0.36f * size, 0.36f * size);
                if (area.Width > LeafRoom * size) Leaf(mesh, at, new(-x, 0), size);
                if (area.Height > LeafRoom * size) Leaf(mesh, at, new(0, -y), size);
            }
    }

    private void Leaf(UiMesh mesh, Vector2 from, Vector2 way, float size)
    {
        Rhombus(mesh, from + way * size * 1.5f, way, 0.9f * size, 0.13f * size);
        Rhombus(mesh, from + way * size * 2.8f, way, 0.17f * size, 0.17f * size);
    }

    private void Rhombus(UiMesh mesh, Vector2 middle, Vector2 way, float halfLength, float halfWidth)
    {
        var side = new Vector2(-way.Y, way.X) * halfWidth;
        var first = mesh.Point(middle - way * halfLength, Color);
        mesh.Point(middle - side, Color);
        mesh.Point(middle + way * halfLength, Color);
        mesh.Point(middle + side, Color);
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first, first + 2, first + 3);
    }
}
