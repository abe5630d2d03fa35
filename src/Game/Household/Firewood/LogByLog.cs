namespace Zumel.Inventory;

/// <summary>Whoever keeps the key held after a log goes on: he takes more of them, or lays more on the same fire.</summary>
internal sealed class LogByLog(PlayerInventory boy)
{
    private const float Pace = 0.3f;            // s from log to log

    private InventoryUseTarget? fire;           // null while he takes them
    private bool isAtIt;
    private double next;

    public void Took(InventoryItem thing)
    {
        if (thing.ItemId == ItemIds.Firewood) GoOn(at: null);
    }

    public void Laid(InventoryUseTarget at) => GoOn(at);

    private void GoOn(InventoryUseTarget? at)
    {
        isAtIt = true;
        fire = at;
        next = Time.Now + Pace;
    }

    /// <summary>It is time for the next log, and he still looks at the same work.</summary>
    public bool IsNext(InventoryItem? aimedItem, InventoryUseTarget? aimedTarget)
    {
        if (!boy.IsInteractHeld) isAtIt = false;
        if (!isAtIt || Time.Now < next) return false;
        if (fire == null) return aimedItem is { Alive: true, ItemId: ItemIds.Firewood } && boy.CountItem(ItemIds.Firewood) < FirewoodRules.Capacity;
        return !aimedItem.Alive && aimedTarget == fire && boy.SelectedItem?.ItemId == ItemIds.Firewood && !WouldLightBrazier;
    }

    /// <summary>That takes a press of its own: the meat needs a bucket of water soon after.</summary>
    private bool WouldLightBrazier => fire is BrazierCooking { LogCount: FirewoodRules.Capacity - 1 };

    /// <summary>The next one must succeed, or he stops.</summary>
    public void Stop() => isAtIt = false;
}
