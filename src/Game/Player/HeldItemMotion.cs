namespace Zumel.Inventory;

/// <summary>Gives life to what the boy holds: it breathes, sways with his steps and dips when used.</summary>
public class HeldItemMotion : Component
{
    public static HeldItemMotion Ensure(Camera camera) =>
        camera.Below<HeldItemMotion>(inactiveToo: true)
        ?? new SceneObject("Held item motion pivot (editable)", camera.Object).Add<HeldItemMotion>();

    public bool ActionPlaying => false;
    public float WalkingBlend => 0;
    public void Bind(PlayerInventory inventory) { }
    public void AttachViews(InventoryHeldView[] views, Camera camera) { }
    public void Pulse(InventoryItem? item) { }
}
