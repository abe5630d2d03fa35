namespace Zumel.Interface;

/// <summary>
/// Hangs boards below the father's mood, in the middle of the upper edge: one under the other, without a gap for those that do not
/// show. It sits on the board of the mood, which keeps its place.
/// </summary>
[Order(FrameOrder.TopColumn)]
public class TopColumn : UiComponent
{
    /// <summary>From above.</summary>
    public enum Row { Countdown, Errand, Tool, Reason, Warnings }

    private const float Gap = 10;           // of a screen 720 high

    private static readonly UiRect?[] boards = new UiRect?[Enum.GetValues<Row>().Length];

    public static ReadOnlySpan<UiRect?> Boards => boards;

    /// <summary>Of all that shows there, in pixels.</summary>
    public static float LowerEdge { get; private set; }

    /// <param name="board">Pinned by its upper edge to that of a safe area, in the middle or aside.</param>
    public static void Hang(Row row, UiRect? board) => boards[(int)row] = board;

    protected override void LateFrame()
    {
        var top = Screen.SafeArea.Y + Screen.SafeArea.Height;
        LowerEdge = Rect.Screen.Y;
        foreach (var board in boards)
        {
            if (GameplayHudTheme.ShownArea(board) is not { } area) continue;
            LowerEdge -= Gap * Screen.Height / 720;
            board!.Position = board.Position with { Y = (LowerEdge - top) / board.Above<Canvas>()!.Scale };
            LowerEdge -= area.Height;
        }
    }
}
