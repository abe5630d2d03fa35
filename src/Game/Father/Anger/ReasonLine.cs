namespace Zumel.Leisure;

/// <summary>
/// The line in which the boy reads why his father comes. It stands over the prompt and below his father's face, and never in the
/// middle of the screen, where he aims.
/// </summary>
internal sealed class ReasonLine
{
    private const float FontSize = 24;
    private const float Widest = 900;
    private const float Height = 36;
    private const float AboveEdge = 262;
    private const float AboveKeys = 320;        // in a narrow window, where the lines about the keys lie under it
    private const float NarrowWidth = 1200;
    private const float AimRoom = 48;           // over the middle of the screen

    private readonly UiRect safe;
    private readonly Label label;

    public ReasonLine(UiRect safe)
    {
        this.safe = safe;
        label = WinterMenuLayout.Label("Why", safe, "", FontSize, Color.White, Align.Center);
        label.Wraps = false;
        GameplayHudTheme.Place(label.Rect, new(0.5f, 0), new(0, AboveEdge), new(Widest, Height));
        TextPlate.Behind(label.Rect);
        Hide();
    }

    public void Hide() => label.IfAlive?.IsEnabled = false;     // it may be going with its scene

    public void Show(string text)
    {
        label.IsEnabled = true;
        label.Text = text;
        var area = safe.Local;
        var up = area.Width < NarrowWidth ? AboveKeys : AboveEdge;
        var middle = area.Height / 2;
        if (up > middle - AimRoom && up < middle + AimRoom) up = middle + AimRoom;
        label.Rect.Position = new(0, up);
    }
}
