namespace Zumel.Pranks;

/// <summary>A chair on which the cushion makes no sound. Whoever comes with it reads so before he lays it there.</summary>
public class SilentSeat : InventoryUseTarget
{
    private const string OnlyOnSofa = "Подушка сработает только на диване";

    public override bool Available =>
        IsActive && Controller.instance?.Get<PlayerInventory>()?.SelectedItem?.ItemId == WhoopeeCushionSeat.ItemId;

    public override string ActionLabel => "";
    public override string HoverRequirement(PlayerInventory inventory) => OnlyOnSofa;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = OnlyOnSofa;
        return false;
    }
}
