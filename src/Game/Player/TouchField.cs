namespace Zumel;

/// <summary>The part of a touch screen that turns the view. The first finger down owns it.</summary>
public class TouchField : UiComponent
{
    private const int Nobody = -999;

    private Vector2 touchOffset;        // screen pixels dragged since the last read
    private int pointerId = Nobody;

    protected override void PointerDown(Pointer p)
    {
        if (pointerId != Nobody) return;
        pointerId = p.Id;
        touchOffset = default;
    }

    protected override void PointerDragged(Pointer p) { if (p.Id == pointerId) touchOffset += p.Move; }
    protected override void PointerUp(Pointer p) { if (p.Id == pointerId) ResetTouch(); }
    protected override void Disabled() => ResetTouch();

    public Vector2 ConsumeOffset()
    {
        var offset = touchOffset;
        touchOffset = default;
        return offset;
    }

    public void ResetTouch()
    {
        pointerId = Nobody;
        touchOffset = default;
    }
}
