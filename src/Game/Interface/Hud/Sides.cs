namespace Zumel.Interface;

/// <summary>
/// What keeps its place beside the lines in the middle of the screen: the words about the keys, the journal, and a phone's stick and
/// buttons. The lines ask here how much room it leaves them.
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

    /// <summary>From where to where a line at that height can reach, in pixels: the widest place that is free.</summary>
    public static (float Left, float Right) RoomFor(Rect line)
    {
        var widest = GapFrom(Screen.SafeArea.X, line);
        foreach (var part in parts)
        {
            if (AreaBeside(line, part) is not { } area) continue;
            var gap = GapFrom(area.X + area.Width, line);
            if (gap.Right - gap.Left > widest.Right - widest.Left) widest = gap;
        }
        return widest;
    }

    /// <summary>As far as the next part to the right.</summary>
    private static (float Left, float Right) GapFrom(float left, Rect line)
    {
        var right = Screen.SafeArea.X + Screen.SafeArea.Width;
        foreach (var part in parts)
            if (AreaBeside(line, part) is { } area && area.X + area.Width > left) right = MathF.Min(right, MathF.Max(left, area.X));
        return (left, right);
    }

    private static Rect? AreaBeside(Rect line, Part part) =>
        part.Rect.Alive && part.Area is { } area && area.Y < line.Y + line.Height && area.Y + area.Height > line.Y ? area : null;
}
