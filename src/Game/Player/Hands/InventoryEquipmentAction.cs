namespace Zumel.Inventory;

/// <summary>What the selected item does on the action input. Stands on the player's object, beside the inventory.</summary>
public abstract class InventoryEquipmentAction : Component
{
    /// <summary>This action takes charge of the selected item.</summary>
    public abstract bool HandlesSelection { get; }
    public abstract bool CanUse { get; }
    public abstract string Prompt { get; }
    public abstract string ButtonLabel { get; }
    public abstract void Use();
}
