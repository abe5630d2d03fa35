namespace Zumel.Survival;

/// <summary>The open firebox of the kitchen stove, as a place to throw logs.</summary>
public class HouseStoveTarget : InventoryUseTarget
{
    public HouseHeating? heating;

    private readonly CachedText<string> label = new(status => "Подкинуть дрова · " + status);

    public override bool Available => IsActive && heating.Alive;
    public override bool IsChore => true;
    public override bool HandInteraction => false;
    public override float InteractionDistance => StoveFireboxDoor.Range;
    public override string ActionLabel => heating.Alive ? label.Of(heating.Status) : "Печь";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return Available && heating!.TryLoad(inventory, out message);
    }
}
