namespace Zumel.Winter;

/// <summary>Passes the marks "HitSnow" and "FinishDig" of the motion beside it on.</summary>
public class ShovelAnimationEvents : Component
{
    public DaruzSnow? snowController;

    protected override void Created() => Get<Motion>()?.Marked.Add(PassOn);

    private void PassOn(string mark)
    {
        if (mark == nameof(HitSnow)) HitSnow();
        if (mark == nameof(FinishDig)) FinishDig();
    }

    public void HitSnow() => snowController.IfAlive?.AnimationHitSnow();
    public void FinishDig() => snowController.IfAlive?.AnimationFinishDig();
}
