namespace Zumel.Engine;

public struct Rect
{
    public float X;
    public float Y;
    public float Width;
    public float Height;
    public Rect(float x, float y, float width, float height) { this = default; }
    public Vector2 Center => default!;
    public bool Contains(Vector2 p) { return default!; }
}
