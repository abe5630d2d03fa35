namespace Zumel.Interface;

/// <summary>The chosen line of a list: a faint plate and a tick.</summary>
public class DifficultySelectionGraphic : Graphic
{
    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        mesh.Box(new(area.X, area.Y + 2, area.Width, area.Height - 4), new(1, 1, 1, Color.A * 0.045f));
        var x = area.X + area.Width - 30;
        var y = area.Center.Y;
        Stroke(mesh, new(x - 9, y), new(x - 3, y - 6));
        Stroke(mesh, new(x - 3, y - 6), new(x + 10, y + 8));
    }

    private void Stroke(UiMesh mesh, Vector2 from, Vector2 to)
    {
        const float width = 2.5f;
        var along = Vector2.Normalize(to - from);
        var side = new Vector2(-along.Y, along.X) * width / 2;
        foreach (var end in (ReadOnlySpan<Vector2>)[from, to])
        {
            mesh.Point(end - side, Color);
            mesh.Point(end + side, Color);
        }
        mesh.Bridge();
    }
}
