namespace Zumel.Winter;

/// <summary>Passes the marks of the shovel's animation on.</summary>
public class ShovelAnimationEvents : Component
{
    public DaruzSnow? snowController;

    public void HitSnow() => snowController.IfAlive?.AnimationHitSnow();
    public void FinishDig() => snowController.IfAlive?.AnimationFinishDig();
}
