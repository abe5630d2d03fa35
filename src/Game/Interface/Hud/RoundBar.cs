namespace Zumel.Interface;

/// <summary>A bar with round ends, at its shortest a bead. From left to right it glows up to its colour.</summary>
public class RoundBar : Graphic
{
    private const int Round = 8;                // steps of each end
    private const int Between = 20;             // steps of the stretch between them
    protected const int Steps = 2 * Round + Between;
    private static readonly Color deep = new(0.85f, 0.68f, 0.5f);       // of its colour, at the left end

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        if (area.Width <= 0) return;
        area.Width = MathF.Max(area.Width, area.Height);
        for (var i = 0; i <= Steps; i++)
        {
            var (x, half) = Cut(i, area);
            var light = Color.Lerp(deep, Color.White, x / area.Width);
            Slice(mesh, area, x, half, new(Color.R * light.R, Color.G * light.G, Color.B * light.B, Color.A));
            if (i > 0) mesh.Bridge();
        }
    }

    /// <summary>Where a step lies, and half the bar's height there.</summary>
    protected static (float X, float Half) Cut(int step, Rect area)
    {
        var radius = MathF.Min(area.Width, area.Height) / 2;
        var (sin, cos) = MathF.SinCos(MathF.PI / 2 * Math.Min(1, Math.Min(step, Steps - step) / (float)Round));
        var end = radius * (1 - cos);
        var x = step <= Round ? end
            : step >= Steps - Round ? area.Width - end
            : Maths.Lerp(radius, area.Width - radius, (step - Round) / (float)Between);
        return (x, radius * sin);
    }

    protected static void Slice(UiMesh mesh, Rect area, float x, float half, Color color)
    {
        mesh.Point(new(area.X + x, area.Center.Y - half), color);
        mesh.Point(new(area.X + x, area.Center.Y + half), color);
    }
}
