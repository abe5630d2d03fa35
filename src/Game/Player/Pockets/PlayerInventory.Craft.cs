namespace Zumel.Inventory;

// One slot may be kept free for something that is being made of what he carried.
public partial class PlayerInventory
{
    private object? craftReservationOwner;
    private int reservedCraftSlot = -1;
    private Sprite? reservedCraftIcon;
    private bool reservedCraftIconVisible = true;

    public Sprite? ReservedCraftIcon(int slot) => slot == reservedCraftSlot && reservedCraftIconVisible ? reservedCraftIcon : null;

    public bool CanReserveCraftOutput(string resource, int amount) =>
        craftReservationOwner == null && amount > 0 && CountItem(resource) >= amount && SlotFreeAfter(resource, amount) >= 0;

    /// <summary>The first slot that is free once these units are used up.</summary>
    private int SlotFreeAfter(string resource, int amount)
    {
        var first = FreeSlot();
        for (var step = 0; step < Capacity && amount > 0; step++)
        {
            var slot = InUseOrder(step);
            if (GetItem(slot) is not { } item || item.ItemId != resource) continue;
            if (amount >= item.Quantity && (first < 0 || slot < first)) first = slot;
            amount -= item.Quantity;
        }
        return first;
    }

    /// <summary>Uses up the units and keeps a slot for what becomes of them.</summary>
    public bool TryReserveCraftOutput(object? owner, string resource, int amount, Sprite? outputIcon, bool showIcon)
    {
        if (!CanControl || owner == null || !CanReserveCraftOutput(resource, amount)) return false;
        reservedCraftSlot = SlotFreeAfter(resource, amount);
        craftReservationOwner = owner;
        reservedCraftIcon = outputIcon;
        reservedCraftIconVisible = showIcon;
        UseUp(resource, amount);
        RefreshSelection();
        return true;
    }

    public void ShowReservedCraftIcon(object owner)
    {
        if (craftReservationOwner != owner || reservedCraftIconVisible) return;
        reservedCraftIconVisible = true;
        RefreshSelection();
    }

    public void ReleaseCraftReservation(object owner)
    {
        if (craftReservationOwner != owner) return;
        ForgetReservation();
        RefreshSelection();
    }

    private void ForgetReservation()
    {
        craftReservationOwner = null;
        reservedCraftSlot = -1;
        reservedCraftIcon = null;
    }

    public bool TryCompleteReservedCraft(object? owner, InventoryItem? definition, out InventoryItem? result)
    {
        result = null;
        if (owner == null || craftReservationOwner != owner || !definition.Alive || GetItem(reservedCraftSlot) != null) return false;
        if (IsTooMany(definition, 1)) return false;
        result = MakeStored(definition, 1);
        if (result == null) return false;
        items[reservedCraftSlot] = result;
        SelectedIndex = reservedCraftSlot;
        ForgetReservation();
        RefreshSelection();
        return true;
    }
}
