namespace Zumel.Interface;

/// <summary>
/// What keeps its place beside the middle of the screen: the lines about the keys, the journal, a phone's stick and buttons.
/// The lines in the middle ask here how much room it leaves them, and whether a card or warning hangs over them.
/// </summary>
public static class Sides
{
    /// <param name="IsReserved">On a phone its place is left free while it is hidden, or lines would hop as it comes and goes.</param>
    private readonly record struct Part(UiRect Rect, bool IsReserved)
    {
        public Rect? Area => IsReserved && App.IsPhone ? Rect.Screen : GameplayHudTheme.ShownArea(Rect);
    }

    private static readonly List<Part> parts = [];
    private static readonly List<UiRect> hanging = [];

    public static void Keep(UiRect rect, bool isReserved = false)
    {
        parts.RemoveAll(static part => !part.Rect.Alive);       // they have gone with their scene
        parts.Add(new(rect, isReserved));
    }

    /// <summary>For what comes and goes below the upper edge.</summary>
    public static void Hang(UiRect rect)
    {
        hanging.RemoveAll(static other => !other.Alive);
        hanging.Add(rect);
    }

    public static bool IsHungOver(Rect line)
    {
        foreach (var rect in hanging)
            if (GameplayHudTheme.ShownArea(rect) is { } area && area.Overlaps(line)) return true;
        return false;
    }

    /// <summary>From where to where a line at that height can reach, in pixels.</summary>
    public static (float Left, float Right) RoomFor(Rect line)
    {
        var safe = Screen.SafeArea;
        var (left, right) = (safe.X, safe.X + safe.Width);
        foreach (var part in parts)
        {
            if (!part.Rect.Alive || part.Area is not { } area) continue;
            if (area.Y >= line.Y + line.Height || area.Y + area.Height <= line.Y) continue;
            var end = area.X + area.Width;
            if (area.X - left > right - end) right = MathF.Min(right, area.X);
            else left = MathF.Max(left, end);
        }
        return (left, right);
    }
}
