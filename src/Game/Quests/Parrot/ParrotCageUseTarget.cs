namespace Zumel.Quests.ParrotSpell;

/// <summary>The golden cage, as long as it is locked.</summary>
public class ParrotCageUseTarget : InventoryUseTarget
{
    public ParrotRescueQuest? quest;

    public override bool Available => IsActive && quest is { Alive: true, CanUnlock: true };
    public override string ActionLabel => "Открыть клетку";

    public override string HoverRequirement(PlayerInventory inventory) =>
        inventory.Missing(ParrotRescueQuest.KeyId, ParrotRescueQuest.NeedsKey);

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return Available && quest!.TryUnlock(inventory, out message);
    }
}
