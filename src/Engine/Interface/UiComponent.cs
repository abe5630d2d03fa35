namespace Zumel.Engine;

public abstract class UiComponent : Component
{
    public UiRect Rect { get; internal set; } = default!;
    public Canvas? Canvas { get; internal set; } = default!;
    protected virtual void Submitted() { }
    protected virtual void PointerEntered(Pointer p) { }
    protected virtual void PointerDown(Pointer p) { }
    protected virtual void PointerDragged(Pointer p) { }
    protected virtual void PointerUp(Pointer p) { }
    protected virtual void PointerClicked(Pointer p) { }
    protected virtual void PointerLeft(Pointer p) { }
}
