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

    public static bool WasPressed(Key key) => Input.WasPressed(key);

    private static float Axis(Key more, Key alsoMore, Key less, Key alsoLess) =>
        (Input.IsHeld(more) || Input.IsHeld(alsoMore) ? 1 : 0) - (Input.IsHeld(less) || Input.IsHeld(alsoLess) ? 1 : 0);
}
