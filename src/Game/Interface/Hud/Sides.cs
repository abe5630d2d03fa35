namespace Zumel.Interface;

/// <summary>
/// What keeps its place beside the lines in the middle of the screen: the words about the keys, the journal, a phone's stick and
/// buttons, and what hangs from the upper edge. The lines ask here how much room it leaves them.
/// </summary>
public static class Sides
{
    /// <param name="IsReserved">Only for fingers. On a phone its place is left free while it is hidden, or lines would hop as it comes and goes.</param>
    private readonly record struct Part(UiRect Rect, bool IsReserved)
    {
        public Rect? Area => !IsReserved ? GameplayHudTheme.ShownArea(Rect) : App.IsPhone ? Rect.Screen : null;
    }

    private static readonly List<Part> parts = [];

    public static void Keep(UiRect rect, bool isReserved = false)
    {
        parts.RemoveAll(static part => !part.Rect.Alive);       // they have gone with their scene
        parts.Add(new(rect, isReserved));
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
