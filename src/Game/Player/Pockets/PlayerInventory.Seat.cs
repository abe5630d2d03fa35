namespace Zumel.Inventory;

// Behind a wheel his eye is led, and his hand has one thing to do: the ignition, or the radio that claims it.
public partial class PlayerInventory
{
    private InventoryUseTarget? vehicleSeatTarget;
    private Action? vehicleSeatExit;

    public bool IsInVehicleSeat => vehicleSeatTarget.Alive;
    public bool CabinRadioAction =>
        IsInVehicleSeat && useTarget != vehicleSeatTarget && useTarget is { Alive: true, Available: true };
    public string CabinPrimaryHint => CabinRadioAction ? "E — " + useTarget!.GetActionLabel(this) : "E — Завести двигатель";

    /// <summary>Seats him there, where the action button lets him out; null does so, too.</summary>
    public void SetVehicleSeatTarget(InventoryUseTarget? seat, Action? exit)
    {
        vehicleSeatTarget = seat;
        vehicleSeatExit = exit;
        player.IfAlive?.SetVehicleSeatControls(seat.Alive);
        target = seat;
        touchInteractHeld = false;
        ClearInteractionHints();
        RefreshSelection();
    }

    private void RefreshCabinTarget()
    {
        var offered = target;
        target = vehicleSeatTarget?.ClaimAim(this, null, float.PositiveInfinity, vehicleSeatTarget);
        if (target != offered) ClearInteractionHints();
    }
}
