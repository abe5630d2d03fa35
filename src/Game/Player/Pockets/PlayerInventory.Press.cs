namespace Zumel.Inventory;

// What a press does, of the E key or of a phone's round buttons. It is meant for what the last picture offered the boy, though he
// or the thing has moved on since, unless he has turned to something else (PlayerInventory.Aim.cs). If he presses again at
// once, he means the same again (LastPress.cs).
public partial class PlayerInventory
{
    private bool touchInteractHeld;

    internal LastPress LastPress { get; } = new();

    public bool IsInteractHeld => touchInteractHeld || !UsesTouch && Input.IsHeld(Key.E);

    /// <summary>By key or by finger: takes or uses what he is offered or, if asked, uses what he holds.</summary>
    public void Interact(bool useEquipment)
    {
        if (!CanControl || !view.Alive) return;
        if (HasTarget) DoWhatIsOffered();
        else if (useEquipment && CanUseEquipment)
        {
            equipment!.Use();
            noticeUntil = 0;
        }
    }

    /// <summary>Unless he can only mean his last press again.</summary>
    private void DoWhatIsOffered()
    {
        var deed = DeedOf(target!);
        Vector3? look = IsInVehicleSeat ? null : view!.Object.Forward;
        var isHeldWork = useTarget is { Alive: true, RequiresHold: true };      // there only holding on does something
        if (!isHeldWork && !LastPress.Allows(deed, look)) return;
        if (pickupTarget.Alive) Take(pickupTarget);
        else Use(useTarget!);
        LastPress.Note(deed, look);
        UpdatePrompt();
    }

    /// <summary>Of two logs he may take one after the other: that is the same deed.</summary>
    private (object Thing, string Verb) DeedOf(Component aimed) =>
        aimed is InventoryItem item ? (item.ItemId, "") : (aimed, ((InventoryUseTarget)aimed).GetInteractionVerb(this));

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
        if (worked && !IsThere(used)) target = null;    // or the prompt would ask for what he has just given
    }

    /// <summary>A round button: the hand's, or the one for the action, which also uses what he holds.</summary>
    public void InteractCategory(bool action)
    {
        if (!CanControl || !view.Alive) return;
        ResolveEquipment();
        var isLit = action ? CanActionInteract : CanHandInteract;
        if (IsInVehicleSeat && action) vehicleSeatExit?.Invoke();
        else if (isLit && CanInteract) Interact(useEquipment: action);
        else if (isLit) hudSnow!.Shovel();
    }

    /// <summary>As long as a finger is on one of them.</summary>
    public void SetTouchInteractHeld(bool held) => touchInteractHeld = held;
}
