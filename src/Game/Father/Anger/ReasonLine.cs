namespace Zumel.Leisure;

/// <summary>
/// The line in which the boy reads why his father comes. It hangs under his father's face, over the roofs and the sky: in the middle
/// of the screen he aims, and there his father runs.
/// </summary>
internal sealed class ReasonLine
{
    private const float FontSize = 24;
    private const float Widest = 900;
    private const float Height = 36;
    private const float FromTop = GameplayHudTheme.MoodTop + GameplayHudTheme.MoodScale * GameplayHudTheme.MoodHeight + 32;
    private const float AimRoom = 48;           // over and under the middle of the screen
    private const float AbovePrompts = 224;     // from the lower edge
    private const float Step = 12;
    private const float FineStep = 1;
    private const float Gap = 5.5f;             // to what hangs over or under it
    private const float Ends = 2 * Plaque.End;
    private const float LeastShare = 0.85f;     // of its width: it may become a little smaller
    private const float ShareOfTwo = 0.6f;      // of that width, for each of two lines where one has no room
    private const float MostAside = 160;        // from the middle

    private readonly UiRect safe;
    private readonly Label label;
    private readonly Plaque plate;
    private string measured = "";
    private float width;

    public ReasonLine(UiRect safe)
    {
        this.safe = safe;
        label = WinterMenuLayout.Label("Why", safe, "", FontSize, Color.White, Align.Center);
        label.Wraps = false;
        GameplayHudTheme.Place(label.Rect, new(0.5f, 1), new(0, -FromTop), new(Widest, Height));
        plate = TextPlate.Behind(label.Rect);
        plate.strength = GameplayHudTheme.ReasonStrength;
        Hide();
    }

    /// <summary>In pixels; null while there is nothing to read.</summary>
    public static Rect? Covered { get; private set; }

    public void Hide()
    {
        Covered = null;
        label.IfAlive?.IsEnabled = false;       // it may be going with its scene
    }

    /// <param name="isAlarm">He must act at once.</param>
    public void Show(string text, bool isAlarm = false)
    {
        plate.isAlarm = isAlarm;
        label.IsEnabled = true;
        label.Text = text;
        if (measured != label.Drawn)
        {
            label.Wraps = false;
            width = label.Measure().X;
        }
        measured = label.Drawn;

        var (down, isInTwo) = FreePlace();
        label.Wraps = isInTwo;
        label.Rect.Size = isInTwo ? new(width * ShareOfTwo, 2 * Height) : new(Widest, Height);
        label.Rect.Position = new(0, -down);
        Covered = At(down, isInTwo);
    }

    /// <summary>As high as cards, warnings and buttons allow. When they fill a narrow window, it goes below the middle.</summary>
    private (float Down, bool IsInTwo) FreePlace()
    {
        var height = safe.Local.Height;
        for (var down = FromTop; down < height - AbovePrompts; down += Step)
        {
            if (MathF.Abs(down - height / 2) < AimRoom) continue;
            if (HasRoom(down, isInTwo: false)) return (Raised(down, isInTwo: false), false);
            if (HasRoom(down + Height / 2, isInTwo: true)) return (Raised(down + Height / 2, isInTwo: true), true);
        }
        return (FromTop, false);
    }

    /// <summary>Close under what hangs above it.</summary>
    private float Raised(float down, bool isInTwo)
    {
        var highest = MathF.Max(FromTop, down - Step);
        while (down - FineStep > highest && HasRoom(down - FineStep, isInTwo)) down -= FineStep;
        return down;
    }

    private bool HasRoom(float down, bool isInTwo)
    {
        var line = At(down, isInTwo);
        var gap = Gap * safe.PixelsPerUnit.Y;
        line = line with { Y = line.Y - gap, Height = line.Height + 2 * gap };
        var (left, right) = Sides.RoomFor(line);
        var half = LeastShare * line.Width / 2;
        var middle = MathF.Max(left + half, MathF.Min(line.Center.X, right - half));
        return right - left >= 2 * half && MathF.Abs(middle - line.Center.X) < MostAside * safe.PixelsPerUnit.X;
    }

    /// <summary>The place of its plate there, in pixels.</summary>
    private Rect At(float down, bool isInTwo)
    {
        var screen = safe.Screen;
        var pixels = safe.PixelsPerUnit.X;
        var size = new Vector2((isInTwo ? ShareOfTwo : 1) * width + Ends, (isInTwo ? 2 : 1) * Height) * pixels;
        return new(screen.Center.X - size.X / 2, screen.Y + screen.Height - down * pixels - size.Y / 2, size.X, size.Y);
    }
}
