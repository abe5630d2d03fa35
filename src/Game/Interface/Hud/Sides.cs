namespace Zumel.Interface;

/// <summary>
/// What keeps its place beside the lines over the pockets: the words about the keys, the journal, and a phone's stick and buttons.
/// The lines ask here how much room it leaves them.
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
        var left = Screen.SafeArea.X;
        var right = left + Screen.SafeArea.Width;
        foreach (var part in parts)
        {
            if (!part.Rect.Alive || part.Area is not { } area) continue;
            if (area.Y >= line.Y + line.Height || area.Y + area.Height <= line.Y) continue;
            if (area.Center.X < line.Center.X) left = MathF.Max(left, area.X + area.Width);
            else right = MathF.Min(right, area.X);
        }
        return (left, right);
    }
}
