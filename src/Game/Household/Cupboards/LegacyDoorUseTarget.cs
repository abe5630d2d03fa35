namespace Zumel.Inventory;

/// <summary>Lets the boy's hand work doors that are no use targets themselves.</summary>
public class LegacyDoorUseTarget : InventoryUseTarget
{
    private TelevisionCabinetDoors? cabinet;

    public override bool Available => IsActive && cabinet is { Alive: true, IsEnabled: true };
    public override string ActionLabel => "Открыть / закрыть";

    public void Bind(TelevisionCabinetDoors doors) => cabinet = doors;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true, View: { } view }) return false;
        return cabinet!.InteractFromHud(view);
    }
}
