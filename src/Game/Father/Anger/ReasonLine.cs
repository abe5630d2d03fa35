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
    private const float Step = 12;
    private const float FromTop = 200;          // where his father's face and the warnings are
    private const float LeastShare = 0.8f;      // of the line's width that it needs beside a phone's stick and buttons
    private const float ShareOfTwo = 0.6f;      // of that width, for each of two lines where one has no room

    private readonly UiRect safe;
    private readonly Label label;
    private string measured = "";
    private float width;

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

        var isInTwo = false;
        if (App.IsPhone && !HasRoom(up))
        {
            var higher = AboveButtons(MathF.Max(up, middle + AimRoom), area.Height - FromTop);
            isInTwo = higher == null;
            up = higher ?? up;
        }
        label.Wraps = isInTwo;
        label.Rect.Size = isInTwo ? new(width * ShareOfTwo, 2 * Height) : new(Widest, Height);
        label.Rect.Position = new(0, up);
    }

    /// <summary>Null where buttons, warnings and cards leave no room.</summary>
    private float? AboveButtons(float lowest, float highest)
    {
        for (var up = lowest; up < highest; up += Step)
            if (HasRoom(up)) return up;
        return null;
    }

    private bool HasRoom(float up)
    {
        if (measured != label.Drawn) width = label.Measure().X;
        measured = label.Drawn;
        var screen = safe.Screen;
        var pixels = screen.Height / safe.Local.Height;
        var line = new Rect(screen.X, screen.Y + (up - Height / 2) * pixels, screen.Width, Height * pixels);
        var (left, right) = Sides.RoomFor(line);
        return right - left >= LeastShare * width * pixels && !Sides.IsHungOver(line);
    }
}
