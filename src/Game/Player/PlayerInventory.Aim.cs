using Zumel.Escape;
using Zumel.Interaction;
using Zumel.Pranks;
using Zumel.Quests.GarageHelp;
using Zumel.YardDog;

namespace Zumel.Inventory;

// What he aims at, and what the screen says about it.
public partial class PlayerInventory
{
    private const float StoveReach = 4.3f;

    private readonly Hit[] hits = new Hit[128];
    private InventoryUseTarget? vehicleSeatTarget;
    private Action? vehicleSeatExit;
    private CarRadioPrank? cabinRadio;

    public bool IsInVehicleSeat => vehicleSeatTarget.Alive;
    public bool CabinRadioAction => IsInVehicleSeat && useTarget is CarRadioPrank { Alive: true, Available: true };
    public string CabinPrimaryHint => CabinRadioAction ? "E — " + useTarget!.GetActionLabel(this) : "E — Завести двигатель";

    private void RefreshTarget()
    {
        var (oldPickup, oldUse) = (pickupTarget, useTarget);
        pickupTarget = null;
        useTarget = null;
        var ray = view!.CenterRay();
        var length = MathF.Max(reach, InventoryUseTarget.MaximumInteractionDistance);
        if (NearestAimed(ray, length, triggers: true) is { } hit) TakeAim(hit);
        else hit = new(null!, default, default, float.PositiveInfinity, -1);
        if (!pickupTarget.Alive) AskProviders(ray, hit.Shape, hit.Distance);
        if (pickupTarget != oldPickup || useTarget != oldUse) ClearHints();
    }

    /// <summary>The first thing under the screen's centre that can be meant. Of trigger volumes only sticks and branches can.</summary>
    private Hit? NearestAimed(Ray ray, float length, bool triggers)
    {
        var count = Physics.CastRay(ray.From, ray.Direction, length, hits, interactionMask, triggers);
        foreach (var hit in hits.AsSpan(0, count))
        {
            if (hit.Shape.IsTrigger && hit.Shape.Above<InventoryItem>() is not { ItemId: "stick" or "branch" }) continue;
            if (!InteractionRayPassthrough.Ignores(hit.Shape) && !IsOwn(hit.Shape)) return hit;
        }
        return null;
    }

    private bool IsOwn(Shape shape) => player.Alive && shape.Object.IsBelow(player.Object);

    private void TakeAim(Hit hit)
    {
        if (hit.Distance <= reach && hit.Shape.Above<InventoryItem>() is { InUse: false, PickupLocked: false } item && !item.Owner.Alive)
            pickupTarget = item;
        else if (hit.Shape.Above<InventoryUseTarget>() is { Available: true } target
            && hit.Distance <= (target.InteractionDistance > 0 ? target.InteractionDistance : reach))
            useTarget = target;
    }

    // Some things are easier to mean than to hit: each may claim the aim, the later over the earlier.
    private void AskProviders(Ray ray, Shape? hit, float distance)
    {
        var eye = view!;
        var held = SelectedItem;
        if (hit.Alive && distance <= StoveReach) useTarget = StoveFireboxDoor.Focus(ray, hit, distance, held, useTarget);
        if (CarRadioPrank.TryGetRadioTarget(eye, hit, held, out var radio)) useTarget = radio;
        if (UrgentGarageHelp.TryGetHandoverTarget(eye, hit, distance, out var request)) useTarget = request;
        if (ToiletPoopSource.TryAim(hit, distance, eye, held, out var source)) useTarget = source;
        if (AtticLadderFocus.TryGetRepairTarget(player, eye, out var repair)) useTarget = repair;
        if (!useTarget.Alive && DogQuestTarget.TryGetAreaTarget(eye, player.IfAlive?.Object, out var dog)) useTarget = dog;
        if (AtticLadder.TryGetHandTarget(player, eye, out var ladder, out _)) useTarget = ladder;
    }

    public bool IsLookingAt(InventoryUseTarget? target, float distance)
    {
        if (!CanControl || view is not { IsActive: true } || !target.Alive) return false;
        switch (target)
        {
            case UrgentGarageHelp { IsPending: true } help: return help.IsHandoverAimed(view);
            case AtticLadderRepair { Focus: { } focus }: return focus.IsAimedBy(player, view, out _);
            case AtticUseTarget climb: return climb.ladder.Alive && climb.ladder.CanInteract(player);
        }
        return NearestAimed(view.CenterRay(), distance, triggers: false) is { } hit && hit.Shape.Above<InventoryUseTarget>() == target;
    }

    /// <summary>Seats him behind a wheel, where his hand has one thing to do and the action button another; null lets him out.</summary>
    public void SetVehicleSeatTarget(InventoryUseTarget? target, Action? exit)
    {
        if (target != vehicleSeatTarget) cabinRadio = null;
        (vehicleSeatTarget, vehicleSeatExit) = (target, exit);
        player.IfAlive?.SetVehicleSeatControls(target.Alive);
        pickupTarget = null;
        useTarget = target;
        touchInteractHeld = false;
        ClearHints();
        RefreshSelection();
    }

    private void RefreshSeatTarget()
    {
        if (!cabinRadio.Alive) cabinRadio = (vehicleSeatTarget as CarIgnitionTarget)?.Radio;
        var hasMusic = cabinRadio is { Alive: true, Available: true } && (SelectedItem?.ItemId == "car_music_usb" || cabinRadio.HasFlash);
        var target = hasMusic ? cabinRadio : vehicleSeatTarget;
        pickupTarget = null;
        if (target == useTarget) return;
        useTarget = target;
        ClearHints();
    }

    private void ClearTargets()
    {
        pickupTarget = null;
        useTarget = null;
        ClearHints();
    }
}
