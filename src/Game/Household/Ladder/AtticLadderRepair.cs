namespace Zumel.Interaction;

/// <summary>The broken rungs of the attic ladder. Not built yet: no rung is broken.</summary>
public class AtticLadderRepair : InventoryUseTarget
{
    public AtticLadderFocus? Focus => null;

    public override AimTurn AimTurn => AimTurn.LadderRepair;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        AtticLadderFocus.TryGetRepairTarget(inventory.player, inventory.View!, out var repair) ? repair : found;

    public override bool IsLookedAt(PlayerInventory inventory, float distance) =>
        Focus is { } focus ? focus.IsAimedBy(inventory.player, inventory.View!, out _) : base.IsLookedAt(inventory, distance);
}
