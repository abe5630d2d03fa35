namespace Zumel.Engine;

public class Pointer
{
    public int Id { get; internal set; }
    public Key Button { get; internal set; } = default!;
    public Vector2 Position { get; internal set; }
    public Vector2 Move { get; internal set; }
    public Vector2 PressedAt { get; internal set; }
    public Camera? Camera { get; internal set; } = default!;
}
