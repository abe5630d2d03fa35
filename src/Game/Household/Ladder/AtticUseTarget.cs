namespace Zumel.Interaction;

/// <summary>What the boy's hand takes hold of to climb a ladder.</summary>
public class AtticUseTarget : InventoryUseTarget
{
    public AtticLadder? ladder;

    public override float InteractionDistance => ladder.IfAlive?.InteractionReach ?? 9;
    public override bool Available => IsActive && ladder.Alive && ladder.CanInteract(Controller.instance);
    public override string ActionLabel => ladder?.IsPlayerAbove(Controller.instance) == true ? "Спуститься с чердака" : "Подняться на чердак";
    public override string GetInteractionVerb(PlayerInventory inventory) => ActionLabel;
    public override AimTurn AimTurn => AimTurn.Ladder;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        AtticLadder.TryGetHandTarget(inventory.player, inventory.View, out var climb, out _) ? climb : found;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true }) return false;
        if (inventory.View?.Above<Controller>() is not { } player) return false;
        if (ladder!.TryInteract(player)) return true;
        message = "Освободите проход к лестнице и наведитесь на люк";
        return false;
    }
}
