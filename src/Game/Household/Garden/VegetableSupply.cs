namespace Zumel.Survival;

/// <summary>A box of one kind of vegetable, taken one by one until it is empty.</summary>
public class VegetableSupply : InventoryUseTarget
{
    /// <summary>Of each vegetable, wherever it comes from.</summary>
    public const int CarryLimit = 32;

    public InventoryItem? vegetable;
    public int initialStock = 32;
    public SoundClip? takeClip;

    private readonly CachedText<(string Name, int Left)> label = new(stock => $"Взять: {stock.Name} · осталось {stock.Left}");
    private int taken;

    public int Remaining => initialStock - taken;

    public override bool Available => IsActive && vegetable.Alive && Remaining > 0;
    public override bool IsChore => true;
    public override float InteractionDistance => 3.5f;
    public override string ActionLabel => vegetable.Alive ? label.Of((vegetable.DisplayName, Remaining)) : "Овощи";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = PlayerInventory.NoRoom;
        if (!Available || inventory is not { Alive: true, CanControl: true } || !inventory.TryGrantStack(vegetable, 1, CarryLimit)) return false;
        taken++;
        Sound.PlayAt(takeClip, Object.Position);
        message = "Взято: " + vegetable!.DisplayName;
        return true;
    }
}
