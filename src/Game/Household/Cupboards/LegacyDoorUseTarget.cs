namespace Zumel.Inventory;

/// <summary>Lets the boy's hand work doors that are no use targets themselves.</summary>
public class LegacyDoorUseTarget : InventoryUseTarget
{
    private TelevisionCabinetDoors? cabinet;
    private StoveFireboxDoor? stove;

    public override bool Available => IsActive && (cabinet is { Alive: true, IsEnabled: true } || stove is { Alive: true, IsEnabled: true });
    public override float InteractionDistance => stove != null ? StoveFireboxDoor.Range : 0;
    public override string ActionLabel => stove == null ? "Открыть / закрыть" : stove.IsOpen ? "Закрыть" : "Открыть";
    public override string GetActionLabel(PlayerInventory inventory) => cabinet?.VerbFor(inventory.View!) ?? ActionLabel;
    public override string GetInteractionVerb(PlayerInventory inventory) => GetActionLabel(inventory);
    public override AimTurn AimTurn => stove != null ? AimTurn.Stove : AimTurn.Never;

    public void Bind(TelevisionCabinetDoors doors) => cabinet = doors;
    public void Bind(StoveFireboxDoor door) => stove = door;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        stove!.Focus(inventory.View!.CenterRay(), hit, distance, inventory.SelectedItem, found);

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true, View: { } view }) return false;
        if (cabinet != null) return cabinet.InteractFromHud(view);
        if (inventory.InteractionTarget != this) return false;
        stove!.Toggle();
        return true;
    }
}
