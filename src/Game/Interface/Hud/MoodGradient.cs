namespace Zumel.Interface;

/// <summary>The bar of moods, from red to green, with round ends.</summary>
public class MoodGradient : Graphic
{
    private static readonly Gradient colors =
        new((0, Color.Hex("d8402f")), (0.28f, Color.Hex("ef8a3a")), (0.55f, Color.Hex("f2cf5b")), (1, Color.Hex("6fc46b")));

    protected override void Draw(UiMesh mesh)
    {
        const int round = 8;
        const int parts = 2 * round + 20;       // the steps of both ends and of the stretch between them
        var area = Rect.Local;
        var radius = area.Height / 2;
        for (var i = 0; i <= parts; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * Math.Min(1, Math.Min(i, parts - i) / (float)round));
            var end = radius * (1 - cos);
            var x = i <= round ? end : i >= parts - round ? area.Width - end
                : Maths.Lerp(radius, area.Width - radius, (i - round) / (float)(parts - 2 * round));
            var half = radius * sin;
            var color = colors.At(x / area.Width).Fade(Color.A);
            mesh.Point(new(area.X + x, area.Center.Y - half), color);
            mesh.Point(new(area.X + x, area.Center.Y + half), color);
            if (i > 0) mesh.Bridge();
        }
    }
}
