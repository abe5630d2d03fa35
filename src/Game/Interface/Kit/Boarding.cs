namespace Zumel.Interface;

/// <summary>Makes boards of a sheet: the seams between them, and their grain.</summary>
public class Boarding : Graphic
{
    private const float BoardHeight = 92;       // at most about this
    private const float Inset = 3;              // from the rim
    private const float Seam = 2.5f;
    private static readonly Color grain = Color.Hex("c98a52").Fade(0.3f);
    private static readonly Color gap = Color.Hex("160b05").Fade(0.6f);
    private static readonly Color shine = Color.Hex("d89a60").Fade(0.16f);

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var boards = Math.Max(1, (int)MathF.Round(area.Height / BoardHeight));
        var height = area.Height / boards;
        var dice = new Dice((int)area.Width);
        for (var i = 0; i < boards; i++)
        {
            var board = new Rect(area.X + Inset, area.Y + i * height, area.Width - 2 * Inset, height);
            WoodGrain.Draw(mesh, board, dice, grain);
            if (i == 0) continue;
            mesh.Box(board with { Height = Seam }, gap);
            mesh.Box(board with { Y = board.Y - Seam / 2, Height = Seam / 2 }, shine);
        }
    }
}
