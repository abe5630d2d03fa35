namespace Zumel.Engine;

[Flags]
internal enum Hook
{
    Created = 1, Enabled = 1 << 1, FirstFrame = 1 << 2, PhysicsStep = 1 << 3, Frame = 1 << 4, LateFrame = 1 << 5,
    BeforeCamera = 1 << 6, BeforeCanvases = 1 << 7, Disabled = 1 << 8, Destroyed = 1 << 9, Moved = 1 << 10,
    TriggerEntered = 1 << 11, TriggerInside = 1 << 12, TriggerLeft = 1 << 13, Touched = 1 << 14,
    FocusChanged = 1 << 15, Quitting = 1 << 16, Attach = 1 << 24, Detach = 1 << 25,

    // Of what stands on a canvas.
    Submitted = 1 << 17, PointerEntered = 1 << 18, PointerDown = 1 << 19, PointerDragged = 1 << 20, PointerUp = 1 << 21,
    PointerClicked = 1 << 22, PointerLeft = 1 << 23,
}
