namespace Zumel.Survival;

/// <summary>The open firebox of the kitchen stove, as a place to throw logs.</summary>
public class HouseStoveTarget : InventoryUseTarget
{
    public HouseHeating? heating;

    private readonly CachedText<int> label = new(logs => $"Подкинуть дрова · {logs}/{FirewoodRules.Capacity}");

    public override bool Available => IsActive && heating.Alive;
    public override bool IsChore => true;
    public override bool HandInteraction => false;
    public override float InteractionDistance => StoveFireboxDoor.Range;
    public override string ActionLabel => heating.Alive ? label.Of(heating.Logs) : "Печь";
    public override string HoverRequirement(PlayerInventory inventory) => heating is { IsFull: true } ? HouseHeating.FullMessage : "";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return Available && heating!.TryLoad(inventory, out message);
    }
}
