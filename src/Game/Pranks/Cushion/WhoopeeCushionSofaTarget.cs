namespace Zumel.Pranks;

/// <summary>Any part of the sofa stands for the father's place on it.</summary>
public class WhoopeeCushionSofaTarget : InventoryUseTarget
{
    public WhoopeeCushionSeat? seat;

    public override bool Available => IsActive && seat is { Alive: true, Available: true };
    public override string ActionLabel => seat.IfAlive?.ActionLabel ?? "Положить";
    public override string HoverRequirement(PlayerInventory inventory) => seat.IfAlive?.HoverRequirement(inventory) ?? "";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return Available && seat!.TryUse(inventory, out message);
    }
}
