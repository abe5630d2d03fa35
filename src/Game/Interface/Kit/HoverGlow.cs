namespace Zumel.Interface;

/// <summary>Lights a control while the pointer is over it, or the arrow keys have led to it.</summary>
public class HoverGlow : UiComponent
{
    private const float PerSecond = 6;

    /// <summary>Shows the glow, from 0 to 1.</summary>
    public Action<float> shine = null!;

    private bool isOver;
    private float glow;

    protected override void PointerEntered(Pointer p) => isOver = true;
    protected override void PointerLeft(Pointer p) => isOver = false;

    protected override void Frame()
    {
        var isLit = Ui.FollowsKeys ? Ui.Selected?.Object == Object : isOver;
        shine(glow = Maths.Towards(glow, isLit ? 1 : 0, PerSecond * Time.RealDelta));
    }

    protected override void Disabled()
    {
        isOver = false;
        shine(glow = 0);
    }
}
