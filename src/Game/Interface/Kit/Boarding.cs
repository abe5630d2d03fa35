namespace Zumel.Interface;

/// <summary>Makes boards of a sheet: the seams between them, and their grain. They lie under the rules of the page, and never run through its text.</summary>
public class Boarding : Graphic
{
    private const float BoardHeight = 92;       // at most about this
    private const float Inset = 3;              // from the rim
    private const float Seam = 2.5f;
    private const float Clear = 3;              // over and under the letters
    private const float Step = 3;
    private const float Narrowest = 0.4f;       // of a board
    private const float MostAside = 0.42f;      // of a board, or its neighbours would be too unequal
    private static readonly Color grain = Color.Hex("c98a52").Fade(0.3f);
    private static readonly Color gap = Color.Hex("160b05").Fade(0.6f);
    private static readonly Color shine = Color.Hex("d89a60").Fade(0.16f);

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var boards = Math.Max(1, (int)MathF.Round(area.Height / BoardHeight));
        var height = area.Height / boards;
        var (lines, rules) = Written();
        var dice = new Dice((int)area.Width);
        var from = area.Y;
        for (var i = 1; i <= boards; i++)
        {
            var wanted = area.Y + i * height;
            var seam = i == boards ? wanted : Nearest(wanted, height, rules) ?? BesideText(wanted, height, lines);
            if (seam == null || i < boards && seam < from + Narrowest * height) continue;          // two boards become a broad one
            var board = new Rect(area.X + Inset, from, area.Width - 2 * Inset, seam.Value - from);
            WoodGrain.Draw(mesh, board, dice, grain);
            from = seam.Value;
            if (i == boards) break;
            mesh.Box(board with { Y = from, Height = Seam }, gap);
            mesh.Box(board with { Y = from - Seam / 2, Height = Seam / 2 }, shine);
        }
    }

    private static float? Nearest(float wanted, float height, List<float> rules)
    {
        foreach (var rule in rules)
            if (MathF.Abs(rule - wanted) < height / 2) return rule - Seam;
        return null;
    }

    /// <summary>The place next to <paramref name="wanted"/> at which a seam meets no letters.</summary>
    private static float? BesideText(float wanted, float height, List<(float Low, float High)> lines)
    {
        for (var aside = 0f; aside <= MostAside * height; aside += Step)
        {
            if (IsClear(wanted + aside)) return wanted + aside;
            if (IsClear(wanted - aside)) return wanted - aside;
        }
        return null;

        bool IsClear(float y) => !lines.Exists(line => y + Seam > line.Low && y - Seam / 2 < line.High);
    }

    /// <summary>From where to where there are letters, and the heights of the thin lines across the page.</summary>
    private (List<(float Low, float High)> Lines, List<float> Rules) Written()
    {
        var sheet = Rect.Screen;
        var scale = Rect.Local.Height / MathF.Max(1, sheet.Height);
        var lines = new List<(float, float)>();
        foreach (var label in Object.Parent!.AllBelow<Label>())
        {
            if (label.Drawn == "" || label.Above<MenuPressButton>() != null) continue;        // a button has a board of its own
            var place = label.Rect.Screen;
            var low = Rect.Local.Y + (place.Y - sheet.Y) * scale;
            var room = place.Height * scale;
            var letters = MathF.Min(room, label.Measure(label.Wraps ? label.Rect.Local.Width : float.MaxValue).Y * room / MathF.Max(1, label.Rect.Local.Height));
            low += (room - letters) * (2 - (int)label.Align / 3) / 2;
            lines.Add((low - Clear, low + letters + Clear));
        }
        var rules = new List<float>();
        foreach (var rule in Object.Parent!.AllBelow<Graphic>())
            if (rule.Rect.Local is { Height: < 2 } line && line.Width > Rect.Local.Width / 2)
                rules.Add(Rect.Local.Y + (rule.Rect.Screen.Y - sheet.Y) * scale);
        return (lines, rules);
    }
}
