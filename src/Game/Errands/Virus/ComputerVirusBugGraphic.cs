namespace Zumel.Pranks;

/// <summary>The virus itself: a red beetle with a squint.</summary>
public class ComputerVirusBugGraphic : Graphic
{
    private const int Segments = 32;

    private static readonly Color shell = new(0.86f, 0.25f, 0.19f);
    private static readonly Color dark = new(0.35f, 0.07f, 0.06f);

    protected override void Draw(UiMesh mesh)
    {
        for (var leg = 0; leg < 6; leg++) Oval(mesh, new(leg < 3 ? -0.33f : 0.33f, 0.18f * (leg % 3 - 1)), new(0.15f, 0.045f), dark);
        Oval(mesh, default, new(0.30f, 0.37f), shell);
        Oval(mesh, new(-0.10f, 0.10f), new(0.105f, 0.13f), Color.White);
        Oval(mesh, new(0.11f, 0.14f), new(0.09f, 0.115f), Color.White);
        Oval(mesh, new(-0.07f, 0.08f), new(0.042f, 0.06f), dark);
        Oval(mesh, new(0.08f, 0.115f), new(0.04f, 0.055f), dark);
        Oval(mesh, new(0, -0.15f), new(0.11f, 0.055f), dark);
    }

    /// <summary>Place and radii are shares of the shorter side, from the middle.</summary>
    private void Oval(UiMesh mesh, Vector2 place, Vector2 radii, Color color)
    {
        var area = Rect.Local;
        var size = MathF.Min(area.Width, area.Height);
        var middle = mesh.Point(area.Center + place * size, color);
        for (var i = 0; i <= Segments; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Segments);
            var point = mesh.Point(area.Center + (place + radii * new Vector2(cos, sin)) * size, color);
            if (i > 0) mesh.Triangle(middle, point - 1, point);
        }
    }
}
