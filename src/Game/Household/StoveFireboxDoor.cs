namespace Zumel;

/// <summary>The fire door of the house stove.</summary>
public class StoveFireboxDoor : Component
{
    /// <summary>Which part of the stove the player means; anywhere else, what he already aims at.</summary>
    public static InventoryUseTarget? Focus(Ray ray, Shape hit, float distance, InventoryItem? held, InventoryUseTarget? direct) => direct;
}
