namespace Zumel.Inventory;

/// <summary>Stands under the camera for one or more kinds of items and shows them in the boy's hand.</summary>
public class InventoryHeldView : Component
{
    public string[] itemIds = [];
    public SceneObject? waterSurface;
    public bool externallyDriven;               // another routine switches this view on and off
    public SceneObject? visualTemplate;

    public SceneObject? VisualTemplate => visualTemplate;
    public SceneObject? VisualInstance => null;

    public bool Matches(InventoryItem? item) => item.Alive && itemIds.Contains(item.ItemId);
    public void Display(InventoryItem? item, bool visible) { }
}
