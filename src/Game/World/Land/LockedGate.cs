namespace Zumel.World;

/// <summary>Tells the boy that this gate is not his way out. Whatever else he may mean there comes first.</summary>
internal class LockedGate : InventoryUseTarget
{
    private const float ReadFrom = 6;           // m
    private const float LowestLook = 0.8f;      // m above its foot: below, he looks for what lies there

    public Shape? leaf;

    public override AimTurn AimTurn => AimTurn.LockedGate;
    public override string GetActionLabel(PlayerInventory inventory) => "";
    public override string GetInteractionVerb(PlayerInventory inventory) => "";
    public override string HoverRequirement(PlayerInventory inventory) => "Заперто";

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        if (found.Alive || hit == null || hit != leaf || distance > ReadFrom) return found;
        if (distance > inventory.reach && inventory.SeesThingBeside) return found;
        var ray = inventory.View!.CenterRay();
        var looksLow = ray.From.Y + ray.Direction.Y * distance < Object.Position.Y + LowestLook;
        var hasOtherUse = inventory.UsesTouch && inventory.CanActionInteract;       // for the same button
        return looksLow || hasOtherUse ? found : this;
    }

    public override bool IsLookedAt(PlayerInventory inventory, float distance) => inventory.InteractionTarget == this;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = HoverRequirement(inventory);
        return false;
    }
}
