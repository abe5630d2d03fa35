namespace Zumel.Engine;

public class UiMesh
{
    public int Count { get; internal set; }
    public int Point(Vector2 at, Color color, Vector2 uv = default) { return default!; }
    public void Triangle(int a, int b, int c) { }
    public void Box(Rect area, Color color) { }
}
