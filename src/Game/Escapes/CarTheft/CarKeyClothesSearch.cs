namespace Zumel.Escape;

/// <summary>The father's coat on the rack of the bath house, with the car key in its pocket.</summary>
public class CarKeyClothesSearch : InventoryUseTarget
{
    public CarEscapeDirector? escape;

    public override bool Available => IsActive && escape is { Alive: true, CanSearchClothes: true };
    public override string ActionLabel => "Обыскать одежду вуни";

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return escape.Alive && escape.TryStealKey(inventory, out message);
    }
}
