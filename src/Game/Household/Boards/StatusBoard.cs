namespace Zumel.Interface;

/// <summary>Makes the boards that float over a chore and say how it stands. At their usual distance a unit is as large as one of the HUD.</summary>
internal static class StatusBoard
{
    public const float Margin = 16;

    private const float BarHeight = 8;
    private const float SnowOutdoors = 6;
    private const float Opacity = 0.9f;         // the pattern of tiles must not shine through

    public static readonly Color Ink = new(0.98f, 0.97f, 0.94f);
    public static readonly Color Amber = new(0.98f, 0.78f, 0.42f);
    public static readonly Color Pending = new(0.91f, 0.79f, 0.57f);
    public static readonly Color Ready = new(0.48f, 0.76f, 0.54f);
    public static readonly Color Danger = new(0.92f, 0.4f, 0.34f);

    /// <summary>An empty board, unseen at first. A <see cref="BoardSight"/> shows it.</summary>
    public static UiRect Create(SceneObject parent, string name, Vector3 place, Vector2 size, bool isOutdoors = false)
    {
        var board = new SceneObject(name, parent) { Position = place, Layer = GameplayHudTheme.Layer };
        var rect = board.Add(new UiRect { Size = size });
        board.Add(new Canvas { IsInWorld = true, IsInFront = true, CatchesPointer = false });    // a door post must not cut it
        board.Add(new UiGroup { Alpha = 0, IsUsable = false, CatchesPointer = false });
        var surface = GameplayHudTheme.Board(board, "Background", snow: isOutdoors ? SnowOutdoors : 0);
        surface.Fill(GameplayHudTheme.Fill with { A = Opacity });
        return rect;
    }

    /// <summary>A line of text across the board, so far below its upper edge.</summary>
    public static Label Line(UiRect board, string name, float top, float fontSize = 24) =>
        WinterMenuLayout.Label(name, board, "", 0, top, board.Size.X - 2 * Margin, 1.3f * fontSize, fontSize, Ink, Align.Center);

    /// <summary>The filling of a bar across the board; its parent is the track.</summary>
    public static RoundBar Bar(UiRect board, float top)
    {
        var track = WinterMenuLayout.Rect("Track", board);
        WinterMenuLayout.Place(track, 0, top, board.Size.X - 2 * Margin, BarHeight);
        var bar = CarvedGroove.Carve(track);
        bar.Color = Amber;
        return bar;
    }

    public static void ShowProgress(RoundBar bar, float share) => bar.Rect.AnchorHigh = new(Math.Clamp(share, 0, 1), 1);

    /// <summary>A line on a plate of its own, which hangs under the board while there is something to do at once.</summary>
    public static Label Hint(UiRect board)
    {
        var plate = WinterMenuLayout.Rect("Hint", board);
        WinterMenuLayout.Place(plate, 0, board.Size.Y + 4, board.Size.X, 36);
        GameplayHudTheme.Board(plate, "Background", strength: GameplayHudTheme.PromptStrength);
        var line = Line(plate, "Text", 5, 20);
        line.Color = Amber;
        return line;
    }

    public static void ShowHint(Label hint, string? text)
    {
        hint.Object.Parent!.IsEnabled = text != null;
        if (text != null) hint.Text = text;
    }

    /// <summary>Goes round a picture, which keeps its own colours, and says how it stands with that thing.</summary>
    public static CarvedRim Frame(UiRect board, string name, float x, float top, Vector2 size)
    {
        var rect = WinterMenuLayout.Rect(name, board);
        WinterMenuLayout.Place(rect, x, top, size.X, size.Y);
        return rect.Object.Add(new CarvedRim { radius = 9, isHollow = true, paint = Amber, CatchesPointer = false });
    }

    /// <summary>The picture of an item, as in the tray; <paramref name="x"/> is counted from the middle of the board.</summary>
    public static Picture Icon(UiRect board, string itemId, float x, float top, float size)
    {
        var rect = WinterMenuLayout.Rect(itemId, board);
        WinterMenuLayout.Place(rect, x, top, size, size);
        return rect.Object.Add(new Picture { Sprite = Resources.Load<Sprite>("icons/" + itemId), KeepsAspect = true, CatchesPointer = false });
    }
}
