namespace Zumel.Inventory;

/// <summary>The tray of five slots, the prompt and everything else the inventory says on the screen.</summary>
public class InventoryHUD : Component
{
    public UiRect safeArea = null!;
    public Button[] slotButtons = [];
    public Picture[] slotBorders = [], slotFills = [], itemIcons = [];
    public Label[] itemLabels = [];
    public Label prompt = null!, selectedName = null!;
    public Button interactButton = null!, dropButton = null!;

    public void Bind(PlayerInventory inventory) { }

    /// <summary>Outlines the slots that hold an item somebody asks for; null for none.</summary>
    public void SetRequestedItem(string? itemId) { }
}
