namespace Zumel.Pranks;

/// <summary>The father's place on the sofa: it takes the cushion, gives it back, and sounds it when he sits down.</summary>
public class WhoopeeCushionSeat : InventoryUseTarget
{
    public const string ItemId = ItemIds.WhoopeeCushion;
    private const string Taken = "Диван занят";
    private const float Volume = 0.85f;

    public DadLeisureAI? dad;
    public SceneObject? socket;
    public SoundClip[] sounds = [];
    public Speaker? audioSource;

    private WhoopeeCushion? placed;

    public WhoopeeCushion? Placed => placed.IfAlive;
    public bool Occupied => dad is { Alive: true, IsTelevisionSeatOccupied: true };

    public override bool Available => IsActive;
    public override string ActionLabel => placed.Alive ? "Взять" : "Положить";

    public override string HoverRequirement(PlayerInventory inventory) =>
        Occupied ? Taken
        : placed.Alive ? ""
        : inventory.Missing(ItemId, "Можно что-то подложить");

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = HoverRequirement(inventory);
        if (inventory is not { Alive: true, CanControl: true } || message != "") return false;
        if (placed.Alive) return TryTake(inventory, out message);
        if (!socket.Alive || inventory.TakeSelectedForUse(socket) is not { } item) return false;

        if (item.Get<WhoopeeCushion>() is not { } cushion || !item.ShowInStation(socket))
        {
            inventory.ReturnUsedItem(item, -1);
            return false;
        }
        placed = cushion;
        cushion.Place(this);
        return true;
    }

    public bool TryTake(PlayerInventory inventory, out string message)
    {
        message = "";
        if (inventory is not { Alive: true, CanControl: true } || !placed.Alive) return false;
        if (Occupied || !inventory.ReturnUsedItem(placed.Get<InventoryItem>(), -1))
        {
            message = Occupied ? Taken : PlayerInventory.NoRoom;
            return false;
        }
        placed.ResetAfterPickup();
        placed = null;
        return true;
    }

    /// <summary>Sounds only once, until the cushion is laid anew.</summary>
    public bool TryPress(DadLeisureAI actor)
    {
        if (actor != dad || Placed?.Get<InventoryItem>() is not { InUse: true } || !placed!.Press()) return false;
        if (sounds.Length > 0) audioSource.IfAlive?.PlayOnce(Dice.Game.Pick(sounds), Volume);
        actor.ReactToWhoopeeCushion();
        return true;
    }
}
