namespace Zumel.Interface;

/// <summary>A shallow groove in a carved board, in which a bar grows. Its upper edge lies in the shade, the lower one takes the light.</summary>
public class CarvedGroove : RoundBar
{
    private const float Lip = 1;                // of its lower edge
    private const float Inset = 1;              // of the bar within it
    private static readonly Color shade = Color.Hex("120a05").Fade(0.85f);
    private static readonly Color ground = Color.Hex("2a180c").Fade(0.85f);
    private static readonly Color light = Color.Hex("c98a52").Fade(0.8f);

    /// <summary>Cuts it into a place on a board and gives the bar in it. How full that is, its upper anchor says.</summary>
    public static RoundBar Carve(UiRect place)
    {
        place.Object.Add(new CarvedGroove { CatchesPointer = false });
        return GameplayHudTheme.Rect("Fill", place).Fill(Inset).Object.Add(new RoundBar { CatchesPointer = false });
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        Hollow(mesh, new(area.X + Lip, area.Y - Lip, area.Width - 2 * Lip, area.Height), light, light);
        Hollow(mesh, area, shade, ground);
    }

    private static void Hollow(UiMesh mesh, Rect area, Color top, Color bottom)
    {
        for (var i = 0; i <= Steps; i++)
        {
            var (x, half) = Cut(i, area);
            mesh.Point(new(area.X + x, area.Center.Y - half), bottom);
            mesh.Point(new(area.X + x, area.Center.Y + half), top);
            if (i > 0) mesh.Bridge();
        }
    }
}
