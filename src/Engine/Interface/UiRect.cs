namespace Zumel.Engine;

public class UiRect : Component
{
    public Vector2 AnchorLow { get; set; }
    public Vector2 AnchorHigh { get; set; }
    public Vector2 Pivot { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 Size { get; set; }
    public Vector2 OffsetLow { get; set; }
    public Vector2 OffsetHigh { get; set; }
    public Rect Local { get; internal set; }
    public Rect Screen { get; internal set; }
    public UiRect Pin(Vector2 corner, Vector2 position, Vector2 size) { return default!; }
    public UiRect Fill(float margin = 0) { return default!; }
    public bool ToLocal(Vector2 screen, out Vector2 local) { local = default!; return default!; }
    public void Corners(Span<Vector3> world) { }
}
