namespace Zumel.Activities;

/// <summary>
/// The chopped logs on their shelf in the shed. Whoever finds none left learns where they come from, and reads it there from then on.
/// Whoever would rather take one of the trunks behind them is led to the shelf.
/// </summary>
internal sealed class LogPile : InventoryUseTarget
{
    private const float Near = 3;               // m
    private const float Beside = 1.5f;          // m from the shelf's middle that he may look at
    private const float Far = 6;                // m, from where he may want a trunk, if his hand is empty
    private const float AtLogs = 0.8f;          // m from the shelf's middle, where he means them and not the trunks
    private const float AtMoreLogs = 1.1f;      // m, once he has begun to take them: then he need not look so closely

    public InventoryItem[] logs = [];
    public SceneObject? trunks;

    public override AimTurn AimTurn => AimTurn.LogPile;
    public override string GetActionLabel(PlayerInventory inventory) => "";
    public override string GetInteractionVerb(PlayerInventory inventory) => "";
    public override string HoverRequirement(PlayerInventory inventory) =>
        IsEmpty ? inventory.Missing(ItemIds.Firewood, "Нужны дрова") : "Возьми дрова с полки";

    private bool IsEmpty => !Array.Exists(logs, static log => log is { Alive: true, IsActive: true, Owner: null, InUse: false });

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        if (found.Alive || distance > Far) return found;
        var carried = inventory.CountItem(ItemIds.Firewood);
        var ray = inventory.View!.CenterRay();
        var aside = Vector3.Distance(ray.From + ray.Direction * distance, Object.Position);
        if (IsEmpty) return carried == 0 && distance <= Near && aside < Beside ? this : found;
        var wantsMore = carried < FirewoodRules.Capacity && distance <= (inventory.SelectedItem.Alive ? Near : Far);
        var meansTrunk = wantsMore && aside > (carried > 0 ? AtMoreLogs : AtLogs) && trunks.Alive && hit.Alive && hit.Object.IsBelow(trunks);
        return meansTrunk ? this : found;
    }

    public override bool IsLookedAt(PlayerInventory inventory, float distance) => inventory.InteractionTarget == this;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = HoverRequirement(inventory);
        return false;
    }
}
