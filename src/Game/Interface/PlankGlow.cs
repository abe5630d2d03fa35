namespace Zumel.Interface;

/// <summary>Lights the board of a button under the pointer.</summary>
public class PlankGlow : UiComponent
{
    private const float PerSecond = 6;

    public CarvedPlank plank = null!;

    private bool isOver;

    protected override void PointerEntered(Pointer p) => isOver = true;
    protected override void PointerLeft(Pointer p) => isOver = false;
    protected override void Disabled() => (isOver, plank.glow) = (false, 0);
    protected override void Frame() => plank.glow = Maths.Towards(plank.glow, isOver ? 1 : 0, PerSecond * Time.RealDelta);
}
