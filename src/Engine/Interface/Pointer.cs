namespace Zumel.Engine;

/// <summary>The mouse (0) or a finger (1 and up).</summary>
public class Pointer
{
    public int Id { get; internal set; }
    public Key Button { get; internal set; }
    public Vector2 Position { get; internal set; }
    public Vector2 Move { get; internal set; }
    public Vector2 PressedAt { get; internal set; }

    /// <summary>Through which it sees the canvas under it, when that stands in the world.</summary>
    public Camera? Camera { get; internal set; }

    internal SceneObject? Over;
    internal SceneObject? Pressed;
    internal SceneObject? Clicking;
    internal SceneObject? Dragging;
    internal bool IsDown;
    internal bool IsDrag;
}
