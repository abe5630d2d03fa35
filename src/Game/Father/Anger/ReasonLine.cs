namespace Zumel.Leisure;

/// <summary>The line in which the boy reads why his father comes. It hangs below his father's mood, where he sees the roofs and the sky.</summary>
internal sealed class ReasonLine
{
    private const float FontSize = 24;
    private const float Widest = 600;           // whatever is longer takes two lines
    private const float ShareOfTwo = 0.6f;      // of the whole length, for each of them
    private const float MarginY = 5;

    private readonly Plaque board;
    private readonly Label label;
    private string measured = "";

    public ReasonLine(UiRect safe)
    {
        var rect = GameplayHudTheme.Rect("Reason", safe).Pin(new(0.5f, 1), default, default);
        board = rect.Object.Add(new Plaque { strength = GameplayHudTheme.ReasonStrength, CatchesPointer = false });
        label = WinterMenuLayout.Label("Why", rect, "", FontSize, Color.White, Align.Center);
        label.Wraps = true;
        LangController.instance?.PrepareLabel(label);
        label.Rect.Fill();
        label.Rect.OffsetLow = new(Plaque.End - 1, 0);
        label.Rect.OffsetHigh = new(1 - Plaque.End, 0);
        TopColumn.Hang(TopColumn.Row.Reason, rect);
        Hide();
    }

    public void Hide() => board.IfAlive?.Object.IsEnabled = false;      // it may be going with its scene

    /// <param name="isAlarm">He must act at once.</param>
    public void Show(string text, bool isAlarm = false)
    {
        board.Object.IsEnabled = true;
        board.isAlarm = isAlarm;
        label.Text = text;
        if (measured == label.Drawn) return;
        measured = label.Drawn;
        var whole = label.Measure().X;
        var lines = label.Measure(whole > Widest ? ShareOfTwo * whole : whole);
        board.Rect.Size = lines + 2 * new Vector2(Plaque.End, MarginY);
    }
}
