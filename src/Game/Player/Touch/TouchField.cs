namespace Zumel;

/// <summary>The part of a touch screen that turns the view. The first finger down owns it.</summary>
public class TouchField : UiComponent
{
    private Vector2 touchOffset;        // screen pixels dragged since the last read
    private int? pointerId;

    protected override void PointerDown(Pointer p)
    {
        if (pointerId != null) return;
        pointerId = p.Id;
        touchOffset = default;
    }

    protected override void PointerDragged(Pointer p) { if (p.Id == pointerId) touchOffset += p.Move; }

    // The end of a flick is still to be read.
    protected override void PointerUp(Pointer p) { if (p.Id == pointerId) pointerId = null; }

    protected override void Disabled() => ResetTouch();

    public Vector2 ConsumeOffset()
    {
        var offset = touchOffset;
        touchOffset = default;
        return offset;
    }

    public void ResetTouch()
    {
        pointerId = null;
        touchOffset = default;
    }
}
