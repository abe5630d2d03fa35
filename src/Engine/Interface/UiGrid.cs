namespace Zumel.Engine;

public class UiGrid : UiComponent
{
    public Vector2 CellSize { get; set; }
    public Vector2 Gap { get; set; }
    public int Columns { get; set; }
    public Vector4 Padding { get; set; }
}
