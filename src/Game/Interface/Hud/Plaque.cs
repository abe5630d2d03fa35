namespace Zumel.Interface;

/// <summary>The ground of lines that stand over the picture: a small carved board with a low crown.</summary>
public class Plaque : Graphic
{
    public const float End = 22;                // of each, clear of the text
    private const float Round = 12;             // its corners, which are cut off
    private const float Crown = 4.2f;
    private const float FaintestRhombus = 0.5f;
    private const float FrameDepth = 3;         // of the middle of its frame

    private static readonly Color outline = Color.Hex("2a170b");
    private static readonly KnifeFrame.Facet[] bevel =
    [
        new(0, -0.9f, 0, outline, outline),
        new(-0.9f, -2.3f, 1, Color.Hex("6b4426"), Color.Hex("d9a873")),
        new(-2.3f, -3.5f, 0, Color.Hex("7d4f2a"), Color.Hex("96643a")),
        new(-3.5f, -4.2f, -1, outline, Color.Hex("7d4f2a")),
    ];

    // Painted red, like the embers round his mood.
    private static readonly KnifeFrame.Facet[] alarm =
    [
        new(0, -0.9f, 0, Color.Hex("2e0904"), Color.Hex("2e0904")),
        new(-0.9f, -2.3f, 1, Color.Hex("b3301a"), Color.Hex("ff8a5c")),
        new(-2.3f, -3.9f, 0, Color.Hex("d23a20"), Color.Hex("ea4d2c")),
        new(-3.9f, -4.6f, -1, Color.Hex("5c1208"), Color.Hex("a82a16")),
    ];
    private static readonly Color top = Color.Hex("5f3a1f");
    private static readonly Color bottom = Color.Hex("3a2110");
    private static readonly Color grain = Color.Hex("d89a60").Fade(0.6f);

    /// <summary>0 to 1: how much its edge stands out. The less a line matters, the quieter is its board.</summary>
    [Copied] public float strength { get; set { if (field == value) return; field = value; Redraw(); } } = GameplayHudTheme.PromptStrength;

    /// <summary>His father is after the boy: that is seen before all that can wait.</summary>
    [Copied] public bool isAlarm { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var frame = isAlarm ? alarm : bevel;
        var edge = isAlarm ? 1 : strength;
        var seed = (int)area.Height;            // its width changes with every digit of a countdown
        var cutter = new KnifeFrame(mesh, area, Round, new(seed)) { Strength = edge, Opacity = Color.A };
        cutter.Halo(0);
        cutter.Fill(-frame[^1].To, isAlarm ? CarvedRim.EmberTop : top, isAlarm ? CarvedRim.EmberBottom : bottom);
        WoodGrain.Draw(mesh, CarvedRim.Grown(area, frame[^1].To), new(seed), grain.Fade(Color.A));
        cutter.Cut(frame);
        cutter.Crown(frame, Crown);
        CarvedRim.DrawRhombus(mesh, area, FrameDepth, Crown, Maths.Lerp(FaintestRhombus, 1, edge) * Color.A, heat: 0);
    }
}
