namespace Zumel.Interaction;

/// <summary>What the hand takes hold of to climb a ladder. Not built yet: no ladder has one.</summary>
public class AtticUseTarget : InventoryUseTarget
{
    public AtticLadder? ladder;

    public override AimTurn AimTurn => AimTurn.Ladder;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        AtticLadder.TryGetHandTarget(inventory.player, inventory.View!, out var climb, out _) ? climb : found;

    public override bool IsLookedAt(PlayerInventory inventory, float distance) => ladder.Alive && ladder.CanInteract(inventory.player);
}
