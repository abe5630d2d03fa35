namespace Zumel.Leisure;

/// <summary>
/// The line in which the boy reads why his father comes. It stands over the prompt and below his father's face, beside what the keys
/// do or a phone's round buttons, and never in the middle of the screen, where he aims.
/// </summary>
internal sealed class ReasonLine
{
    private const float FontSize = 24;
    private const float SmallestFont = 17;      // where there is little room
    private const float Widest = 900;
    private const float Height = 36;
    private const float AboveEdge = 262;
    private const float AboveKeys = 320;        // in a narrow window, where the lines about the keys lie under it
    private const float NarrowWidth = 1200;
    private const float Margin = 24;            // from the edges of the screen
    private const float Gap = 12;               // to what it steps aside for
    private const float AimRoom = 48;           // over the middle of the screen

    private readonly UiRect safe;
    private readonly Label label;
    private (string Text, float Left, float Right) laidOutFor;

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

        var left = Margin - area.Width / 2;
        var right = -left;
        if (GameplayHudTheme.ShownArea(KeyboardControlHints.Shown?.Rect) is { } keys && TopOf(keys) > up - Height / 2) left = RightOf(keys) + Gap;
        if (Controller.instance?.Get<PlayerInventory>() is { UsesTouch: true, hud: { } hud }) right = LeftOf(hud.ActionButton.Rect.Screen) - Gap;
        Fit(left, right);
        label.Rect.Position = label.Rect.Position with { Y = up };
    }

    private void Fit(float left, float right)
    {
        if (laidOutFor == (label.Drawn, left, right)) return;
        laidOutFor = (label.Drawn, left, right);
        label.FontSize = FontSize;
        var width = label.Measure().X;
        var share = MathF.Min(1, (right - left - 2 * Plaque.End) / width);
        label.FontSize = MathF.Max(SmallestFont, FontSize * share);
        var half = label.FontSize / FontSize * width / 2 + Plaque.End;
        label.Rect.Position = new(MathF.Max(left + half, MathF.Min(0, right - half)), 0);
    }

    // From pixels to units, from the lower middle of the screen.
    private float LeftOf(Rect area) => (area.X - safe.Screen.Center.X) / safe.PixelsPerUnit.X;
    private float RightOf(Rect area) => (area.X + area.Width - safe.Screen.Center.X) / safe.PixelsPerUnit.X;
    private float TopOf(Rect area) => (area.Y + area.Height - safe.Screen.Y) / safe.PixelsPerUnit.Y;
}
