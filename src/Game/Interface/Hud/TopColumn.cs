namespace Zumel.Interface;

/// <summary>
/// Hangs boards below the father's mood: each under those above it that it would cover, without a gap for those that do not show. It
/// sits on the board of the mood, which keeps its place.
/// </summary>
[Order(FrameOrder.TopColumn)]
public class TopColumn : UiComponent
{
    /// <summary>From above.</summary>
    public enum Row { Countdown, Errand, Tool, Reason, Warnings }

    private const float Gap = 10;           // of a screen 720 high

    private static readonly UiRect?[] boards = new UiRect?[Enum.GetValues<Row>().Length];

    private static UiRect? clock;
    private static float moodsEdge;         // the lower one, in pixels

    public static ReadOnlySpan<UiRect?> Boards => boards;

    /// <param name="board">Pinned by its upper edge to that of a safe area, in the middle or aside.</param>
    public static void Hang(Row row, UiRect? board) => boards[(int)row] = board;

    /// <summary>The run's clock keeps its place beside the mood, and reaches lower.</summary>
    public static void KeepBelow(UiRect runClock) => clock = runClock;

    /// <summary>Of all that shows over this part of the screen's width, in pixels.</summary>
    /// <param name="approach">From so many pixels beside a board it sinks to its edge little by little: what moves across the screen must not jump.</param>
    public static float LowerEdge(float left, float right, float approach) =>
        MathF.Min(LowerEdge(boards, left, right, approach), LowerEdge([clock], left, right, approach));

    private static float LowerEdge(ReadOnlySpan<UiRect?> above, float left, float right, float approach)
    {
        var edge = moodsEdge;
        foreach (var board in above)
        {
            if (GameplayHudTheme.ShownArea(board) is not { } area) continue;
            var apart = MathF.Max(area.X - right, left - area.X - area.Width);
            edge = MathF.Min(edge, Maths.Lerp(moodsEdge, area.Y, Maths.Unlerp(approach, 0, apart)));
        }
        return edge;
    }

    protected override void LateFrame()
    {
        var top = Screen.SafeArea.Y + Screen.SafeArea.Height;
        var gap = Gap * Canvas.HeightForSizes / 720;
        moodsEdge = Rect.Screen.Y;
        for (var row = 0; row < boards.Length; row++)
        {
            if (GameplayHudTheme.ShownArea(boards[row]) is not { } area) continue;
            var board = boards[row]!;
            var edge = LowerEdge(boards.AsSpan(0, row), area.X - gap, area.X + area.Width + gap, approach: 1);
            board.Position = board.Position with { Y = (edge - gap - top) / board.Above<Canvas>()!.Scale };
        }
    }
}
