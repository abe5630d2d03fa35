namespace Zumel.Interface;

/// <summary>Hides, right before drawing, what was shown again behind an overlay.</summary>
internal class HudGuard : Component
{
    protected override void BeforeCanvases() => PauseHudVisibility.EnforceAll();
}
