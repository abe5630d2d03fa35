namespace Zumel.Escape;

/// <summary>The ignition. Nobody aims at it: it is handed to the boy when he sits behind the wheel.</summary>
public class CarIgnitionTarget : InventoryUseTarget
{
    public CarEscapeDirector? escape;

    /// <summary>The radio of the same car.</summary>
    public CarRadioPrank? Radio => escape.IfAlive?.car.Below<CarRadioPrank>();

    public override bool Available => escape is { Alive: true, IsWaitingInCar: true };
    public override string ActionLabel => "Завести";
    public override string GetInteractionVerb(PlayerInventory inventory) => ActionLabel;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return escape.Alive && escape.TryStartFromSeat(out message);
    }
}
