namespace Zumel.Leisure;

/// <summary>
/// A blow in the face: all goes dark before the boy's eyes, most at the edges, and he comes to while he lies there.
/// The picture that whirls round him flashes less for it than would harm people with epilepsy.
/// </summary>
internal sealed class Daze : Graphic
{
    private const float DarkenSeconds = 0.1f;
    private const float ClearsFrom = 0.6f;      // s
    private const float ClearsTo = 1.5f;        // s
    private const float DarkInMiddle = 0.45f;   // opacity
    private const float DarkAtEdge = 0.65f;     // opacity
    private const float Farthest = 1.45f;       // of half the screen: beyond its corners
    private const int Rings = 8;
    private const int Sides = 32;

    private static readonly Color night = Color.Hex("100c28");

    private UiGroup group = null!;
    private float age;

    /// <summary>Switched off at first. It lies below all texts.</summary>
    public static Daze Over(SceneObject overlay)
    {
        var root = new SceneObject("Daze", overlay) { Layer = GameplayHudTheme.Layer, IsEnabled = false };
        root.Add(new Canvas { Order = CanvasOrder.Daze, CatchesPointer = false });
        return root.Add(new Daze { Color = night, CatchesPointer = false });
    }

    protected override bool IsSoft => false;

    protected override void Created() => group = Object.Add(new UiGroup { Alpha = 0 });

    protected override void LateFrame()
    {
        age += Time.Delta;
        group.Alpha = Maths.Smooth(age / DarkenSeconds) * (1 - Maths.Smooth(Maths.Unlerp(ClearsFrom, ClearsTo, age)));
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var half = new Vector2(area.Width, area.Height) / 2;
        var middle = new Vector2(area.X, area.Y) + half;
        for (var ring = 0; ring <= Rings; ring++)
        {
            var away = Farthest * ring / Rings;
            var color = Color.Fade(Maths.Lerp(DarkInMiddle, DarkAtEdge, Maths.Smooth(away)));
            for (var side = 0; side <= Sides; side++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * side / Sides);
                mesh.Point(middle + half * away * new Vector2(cos, sin), color);
            }
            if (ring > 0) mesh.Strip(Sides + 1);
        }
    }
}
