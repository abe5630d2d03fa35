namespace Zumel.Survival;

/// <summary>Packets of one kind of seeds. They never run out.</summary>
public class SeedSupply : InventoryUseTarget
{
    public InventoryItem? seeds;
    public SoundClip? takeClip;

    private readonly CachedText<string> label = new(name => "Взять: " + name);

    public override bool Available => IsActive && seeds.Alive;
    public override bool IsChore => true;
    public override bool HandInteraction => false;
    public override float InteractionDistance => 3.2f;
    public override string ActionLabel => seeds.Alive ? label.Of(seeds.DisplayName) : "Семена";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "Нет свободной ячейки";
        if (!Available || inventory is not { Alive: true, CanControl: true } || !inventory.TryGrantStack(seeds, 1, int.MaxValue)) return false;
        Sound.PlayAt(takeClip, Object.Position);
        message = seeds!.DisplayName;
        return true;
    }
}
