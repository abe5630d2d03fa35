namespace Zumel.Interface;

/// <summary>The snow on a board of the HUD. It melts while the boy is indoors, and over embers.</summary>
public class BoardSnow : Graphic
{
    private const float MeltSeconds = 0.6f;
    private const float HotMeltSeconds = 0.2f;  // or a pale edge would be seen through the glow
    private const float FallSeconds = 4;
    private const int Steps = 12;               // in which it melts or falls: each is drawn anew
    private const float Thinnest = 0.5f;        // of its height: thinner, it would look like a glare on the edge
    private const float FreeEnds = 14;          // where the corners are cut off

    public float height = 8;
    public bool isHot;

    /// <summary>Of its height.</summary>
    public float share { get; private set; }

    private static int falls;                   // so far, on all boards: no two lie alike
    private int fall;
    private int step;

    public static BoardSnow On(UiRect board, float height) =>
        GameplayHudTheme.Rect("Snow", board).Fill().Object.Add(new BoardSnow { height = height, CatchesPointer = false });

    private bool Melts => isHot || Camera.Main is { } eye && Plan.Estate.IsIndoors(eye.Object.Position);

    protected override void Enabled()
    {
        share = Melts ? 0 : 1;
        Settle();
    }

    protected override void LateFrame()
    {
        var meltSeconds = isHot ? HotMeltSeconds : MeltSeconds;
        share = Melts ? Maths.Towards(share, 0, Time.RealDelta / meltSeconds) : Maths.Towards(share, 1, Time.RealDelta / FallSeconds);
        Settle();
    }

    private void Settle()
    {
        var reached = (int)MathF.Round(share * Steps);
        if (reached == step) return;
        if (step == 0) fall = ++falls;
        step = reached;
        Redraw();
    }

    protected override void Draw(UiMesh mesh)
    {
        var lying = step / (float)Steps;
        if (step == 0) return;
        SnowDrift.Draw(mesh, Rect.Local, FreeEnds, height * Maths.Lerp(Thinnest, 1, lying), new(fall), lying * Color.A);
    }
}
