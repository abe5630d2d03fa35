namespace Zumel.Survival;

/// <summary>Draws a pile of seed packets only from near by.</summary>
public class NearbySeedVisuals : Component
{
    public SceneObject? pile;
    public float distance = 4;                  // m

    protected override void LateFrame() =>
        pile.IfAlive?.IsEnabled = Camera.Main is { } view && Vector3.Distance(view.Object.Position, Object.Position) < distance;
}
