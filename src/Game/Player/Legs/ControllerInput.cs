namespace Zumel;

/// <summary>The keyboard and the mouse as the boy's hands know them. Whoever acts on a press takes it with <see cref="Input.Take"/>.</summary>
public static class ControllerInput
{
    public static Vector2 Movement => new(
        Axis(Key.D, Key.Right, Key.A, Key.Left),
        Axis(Key.W, Key.Up, Key.S, Key.Down));

    public static Vector2 LookDelta => Input.MouseMove;
    public static bool JumpPressed => WasPressed(Key.Space);
    public static bool EscapePressed => WasPressed(Key.Escape);
    public static bool ClickPressed => WasPressed(Key.MouseLeft);

    /// <summary>Only the keys that menus and overlays may ask for.</summary>
    public static bool WasPressed(Key key) => IsKnown(key) && Input.WasPressed(key);

    private static bool IsKnown(Key key) => key
        is Key.MouseLeft or Key.Escape or Key.Space or Key.Enter or Key.PadEnter or Key.Backspace
        or Key.A or Key.D or Key.E or Key.F or Key.R or Key.S or Key.X
        or >= Key.D0 and <= Key.D9 or >= Key.Pad0 and <= Key.Pad9;

    private static float Axis(Key more, Key alsoMore, Key less, Key alsoLess) =>
        (Input.IsHeld(more) || Input.IsHeld(alsoMore) ? 1 : 0) - (Input.IsHeld(less) || Input.IsHeld(alsoLess) ? 1 : 0);
}
