namespace Zumel.Interface;

/// <summary>The colours and parts of the panels that ask something of the boy. Places are measured from the middle of the parent.</summary>
public static class CareHudFactory
{
    private const float ButtonSize = 44;
    private const float TouchMargin = 6;
    private const float WoodMargin = 5;                 // its board is smaller, clear of the panel's frame
    private const float SmallestLetters = 0.6f;         // share of its size to which a long translation shrinks

    public static readonly Color Ink = new(0.94f, 0.94f, 0.90f);
    public static readonly Color Muted = new(0.68f, 0.72f, 0.72f);
    public static readonly Color Amber = new(0.91f, 0.76f, 0.48f);
    public static readonly Color Red = new(0.96f, 0.45f, 0.36f);
    public static readonly Color Green = new(0.64f, 0.83f, 0.65f);

    private static readonly Dictionary<int, string> clocks = [];

    public static UiRect Rect(string name, Thing parent, Vector2 size, Vector2 pos, Vector2? anchor = null)
    {
        var rect = GameplayHudTheme.Rect(name, parent);
        GameplayHudTheme.Place(rect, anchor ?? new(0.5f), pos, size);
        return rect;
    }

    public static Label Text(Thing parent, string name, Vector2 size, Vector2 pos, int font) =>
        Rect(name, parent, size, pos).Object.Add(new Label
        {
            Font = UiTypography.Font,
            FontSize = font,
            MinFontSize = font * SmallestLetters,
            Color = Ink,
            Align = Align.Left,
            CatchesPointer = false,
        });

    public static Button IconButton(Thing parent, string name, GameplayHudGlyph glyph, Vector2 pos, Action action)
    {
        var square = Rect(name, parent, new(ButtonSize), pos).Object;
        var surface = square.Add(new Picture { Color = Color.White.Fade(0.015f) });
        var button = square.Add(new Button { Target = surface });
        button.Clicked.Add(action);
        GameplayHudTheme.Button(square, glyph);
        square.Below<WinterPanelGraphic>(inactiveToo: true)!.Rect.Fill(WoodMargin);
        surface.PointerMargin = new(TouchMargin);
        return button;
    }

    /// <summary>27 seconds as "0:27". Asked for in every frame, so each text is made once.</summary>
    public static string Clock(int seconds) =>
        clocks.TryGetValue(seconds, out var text) ? text : clocks[seconds] = $"{seconds / 60}:{seconds % 60:00}";
}
