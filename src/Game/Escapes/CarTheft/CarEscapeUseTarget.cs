namespace Zumel.Escape;

/// <summary>A front door of the car.</summary>
public class CarEscapeUseTarget : InventoryUseTarget
{
    public CarEscapeDirector? escape;
    public CarEntrySide entrySide;

    public override bool Available => IsActive && escape is { Alive: true, CanInteract: true };
    public override string ActionLabel => "Сесть";
    public override string GetInteractionVerb(PlayerInventory inventory) => ActionLabel;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return escape.Alive && escape.TryUseCar(inventory, entrySide, out message);
    }
}
