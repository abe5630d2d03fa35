namespace Zumel;

/// <summary>On a touch screen he jumps as the finger comes down, not when it is lifted.</summary>
public class JumpButton : UiComponent
{
    public Controller controller = null!;

    protected override void PointerDown(Pointer p) => controller.OnJumpButtonDown();
    protected override void PointerUp(Pointer p) => controller.OnJumpButtonUp();
}
