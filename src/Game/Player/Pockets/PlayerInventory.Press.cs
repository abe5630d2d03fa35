namespace Zumel.Inventory;

// What a press does, by the E key or by a finger.
public partial class PlayerInventory
{
    private bool touchInteractHeld;

    internal LastPress LastPress { get; } = new();

    public bool IsInteractHeld => touchInteractHeld || !UsesTouch && Input.IsHeld(Key.E);
    public bool CanHandInteract => IsInVehicleSeat ? InteractionTarget is { Alive: true, Available: true }
        : PickupTarget.Alive || InteractionTarget is { Alive: true, HandInteraction: true } && AnswersPress;
    public bool CanActionInteract => !PickupTarget.Alive
        && (InteractionTarget.Alive ? !InteractionTarget.HandInteraction && AnswersPress : CanUseEquipment || CanShovel);

    /// <summary>A finger on the hand's button, or on the one for the action.</summary>
    public void PressButton(bool action)
    {
        touchInteractHeld = true;
        if (!CanControl || !view.Alive) return;
        ResolveEquipment();
        if (IsInVehicleSeat && action) vehicleSeatExit?.Invoke();
        else if (!(action ? CanActionInteract : CanHandInteract)) return;
        else if (HasTarget) Press();
        else if (CanUseEquipment)
        {
            equipment!.Use();
            noticeUntil = 0;
        }
        else hudSnow!.Shovel();
    }

    public void ReleaseButton() => touchInteractHeld = false;

    /// <summary>Takes or uses what he is offered, unless he can only mean again what he has just done.</summary>
    private void Press()
    {
        var offer = OfferOf(target!);
        Vector3? look = IsInVehicleSeat ? null : view!.Object.Forward;
        var goesOn = InteractionTarget is { Alive: true, RequiresHold: true };      // for as long as he holds the key
        if (!goesOn && !LastPress.Allows(offer, look)) return;
        if (PickupTarget.Alive) Take(PickupTarget);
        else Use(InteractionTarget!);
        LastPress.Note(offer, look);
        UpdatePrompt();
    }

    private (object? Thing, string Verb) OfferOf(Component thing) =>
        thing is InventoryItem item ? (item.ItemId, "") : (thing, ((InventoryUseTarget)thing).GetInteractionVerb(this));

    private void Take(InventoryItem item)
    {
        if (TryPickup(item, select: true)) Sound.PlayAt(Dice.Game.Pick(pickupSounds), view!.Object.Position);
    }

    private void Use(InventoryUseTarget used)
    {
        var worked = used.TryUse(this, out var message);
        if (worked && used.IsChore) LastChoreAt = Time.Now;
        if (used is { Alive: true, ShowsProgress: true }) ongoingTarget = used;
        var promptSaysIt = !worked && used.HoverRequirement(this).StartsWith(message, StringComparison.Ordinal);
        if (worked || promptSaysIt) ClearInteractionHints();
        else ShowNotice(message, NoticeSeconds);
        if (worked && used is not { Alive: true, Available: true }) target = null;      // or the prompt would ask for what he has just given
    }
}
