namespace Zumel.Interface;

/// <summary>The bar of moods, with round ends: red as far as the father hunts, orange while he is still angry, and then from yellow to green.</summary>
public class MoodGradient : RoundBar
{
    private const float Gap = 1.5f;             // on both sides of an edge between two colours
    private const float Dim = 0.4f;             // of what his mood is not: so much of the groove shows through
    private const float HuntsBelow = 0.4f;      // share of the bar
    private const float AngryBelow = 0.5f;      // likewise

    private static readonly Color groove = Color.Hex("2a180c");
    private static readonly Gradient hunting = new((0, Color.Hex("a81f1c")), (HuntsBelow, Color.Hex("e2402f")));
    private static readonly Gradient cross = new((HuntsBelow, Color.Hex("f07a2c")), (AngryBelow, Color.Hex("f59a3a")));
    private static readonly Gradient peaceful =
        new((AngryBelow, Color.Hex("f4cc54")), (0.6f, Color.Hex("f0d660")), (0.8f, Color.Hex("9fcd62")), (1, Color.Hex("5cbf62")));

    /// <summary>What belongs to his anger is lit, else the rest.</summary>
    [Copied] public bool isAngry { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var colors = hunting;
        for (var i = 0; i <= Steps; i++)
        {
            var (x, half) = Cut(i, area);
            if (colors == hunting && x >= HuntsBelow * area.Width) x = ChangeTo(cross, HuntsBelow * area.Width, x);
            if (colors == cross && x >= AngryBelow * area.Width) x = ChangeTo(peaceful, AngryBelow * area.Width, x);
            Slice(mesh, area, x, half, At(x, area, colors));
            if (i > 0) mesh.Bridge();
        }

        float ChangeTo(Gradient next, float edge, float x)
        {
            Slice(mesh, area, edge - Gap, area.Height / 2, At(edge - Gap, area, colors));
            mesh.Bridge();
            colors = next;
            Slice(mesh, area, edge + Gap, area.Height / 2, At(edge + Gap, area, colors));
            return MathF.Max(x, edge + Gap);
        }
    }

    private Color At(float x, Rect area, Gradient colors)
    {
        var color = colors.At(x / area.Width).Fade(Color.A);
        var isLit = isAngry == (colors != peaceful);
        return isLit ? color : Color.Lerp(color, groove with { A = color.A }, Dim);
    }
}
