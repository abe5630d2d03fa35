using Zumel.Inventory;

namespace Zumel.Quests.GarageHelp;

/// <summary>The father under his car wants a tool, now. Not built yet: he never asks.</summary>
public class UrgentGarageHelp : InventoryUseTarget
{
    public bool IsPending => false;

    public override AimTurn AimTurn => AimTurn.GarageHelp;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        TryGetHandoverTarget(inventory.View!, hit, distance, out var request) ? request : found;

    public override bool IsLookedAt(PlayerInventory inventory, float distance) =>
        IsPending ? IsHandoverAimed(inventory.View!) : base.IsLookedAt(inventory, distance);

    public static bool TryGetHandoverTarget(Camera view, Shape? nearest, float nearestDistance, out UrgentGarageHelp? target) { target = null; return false; }

    public bool IsHandoverAimed(Camera view) => false;
}
