using Zumel.Inventory;

namespace Zumel.Quests.Firework;

/// <summary>The crate with the rocket, and what the rocket does.</summary>
public class FireworkRocketQuest : InventoryUseTarget
{
    public static bool LaunchSelected(PlayerInventory inventory) => false;
}
