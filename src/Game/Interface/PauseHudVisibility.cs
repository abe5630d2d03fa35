namespace Zumel;

/// <summary>Hides all of the HUD but the overlay that owns it.</summary>
public sealed class PauseHudVisibility
{
    public void Hide(Canvas? ownedCanvas, SceneObject? ownedRoot) { }
    public void KeepVisible(Canvas? canvas) { }
    public void Enforce() { }
    public void Restore() { }
}
