namespace Zumel.Inventory;

/// <summary>Closes round the middle of the screen, clockwise from the top, while he holds the key and works.</summary>
public class WorkRing : Graphic
{
    private const int Parts = 48;
    private const float Width = 5;
    private const float Rim = 1.5f;             // dark, to be seen on snow

    [Copied] public float Share { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw(UiMesh mesh)
    {
        Arc(mesh, 1, Width + 2 * Rim, GameplayHudTheme.Fill with { A = 0.8f });
        Arc(mesh, Share, Width, StatusBoard.Amber);
    }

    private void Arc(UiMesh mesh, float share, float width, Color color)
    {
        var middle = Rect.Local.Center;
        var radius = (Rect.Local.Width - Width) / 2 - Rim;
        var parts = (int)MathF.Ceiling(Parts * share);
        for (var i = 0; i <= parts; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Min(i / (float)Parts, share) * MathF.Tau);
            var way = new Vector2(sin, cos);
            mesh.Point(middle + way * (radius - width / 2), color);
            mesh.Point(middle + way * (radius + width / 2), color);
            if (i > 0) mesh.Bridge();
        }
    }
}
