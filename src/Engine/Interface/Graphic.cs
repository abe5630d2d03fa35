namespace Zumel.Engine;

public abstract class Graphic : UiComponent
{
    public Color Color { get; set; }
    public Material? Material { get; set; } = default!;
    public bool CatchesPointer { get; set; } = true;
    public Vector4 PointerMargin { get; set; }
    public void Redraw() { }
    protected virtual void Draw(UiMesh mesh) { }
    protected virtual bool IsHit(Vector2 local) { return default!; }
}
