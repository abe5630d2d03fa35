using Zumel.Inventory;

namespace Zumel.Pranks;

/// <summary>The hole of the outhouse. Not built yet: nothing is to be had from it.</summary>
public class ToiletPoopSource : InventoryUseTarget
{
    public override AimTurn AimTurn => AimTurn.Outhouse;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        TryAim(hit, distance, inventory.View!, inventory.SelectedItem, out var source) ? source : found;

    public static bool TryAim(Shape? nearest, float distance, Camera view, InventoryItem? held, out ToiletPoopSource? target)
    {
        target = null;
        return false;
    }
}
