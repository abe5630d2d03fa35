using Zumel.Inventory;

namespace Zumel.Characters;

/// <summary>Santa behind the fence, who does not like to be hit.</summary>
public class SantaFenceReaction : Component
{
    public SceneObject? home;

    public bool ReceiveThrownItem(SceneObject? thrower, InventoryItem? thrown) => false;
}
