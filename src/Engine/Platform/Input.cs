namespace Zumel.Engine;

public static class Input
{
    public static bool IsHeld(Key key) { return default!; }
    public static bool WasPressed(Key key) { return default!; }
    public static bool WasReleased(Key key) { return default!; }
    public static bool Take(Key key) { return default!; }
    public static Vector2 MouseMove { get; internal set; }
    public static Vector2 MousePosition { get; internal set; }
    public static float Wheel { get; internal set; }
    public static string Typed { get; internal set; } = default!;
    public static bool IsMouseLocked { get; set; }
    public static ReadOnlySpan<Touch> Touches => default!;
    public static bool HasTouch { get; internal set; }
}
