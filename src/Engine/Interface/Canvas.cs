namespace Zumel.Engine;

public class Canvas : Component
{
    public bool IsInWorld { get; set; }
    public bool CatchesPointer { get; set; } = true;
    public int Order { get; set; }
    public Camera? Camera { get; set; } = default!;
    public Canvas Root { get; internal set; } = default!;
    public Vector2 Reference { get; set; }
    public float MatchHeight { get; set; } = 0.5f;
    public float Scale { get; internal set; }
    public bool FromWorld(Vector3 world, out Vector2 position) { position = default!; return default!; }
}
