namespace Zumel.Inventory;

/// <summary>The boy's five pockets and his hand on the world.</summary>
public class PlayerInventory : Component
{
    public const int Capacity = 5;
    public const float SnowballHintDuration = 5;

    public Controller? player;
    public Camera? view;
    public InventoryHUD? hud;
    public InventoryItem[] startingItems = [];
    public float reach = 2.5f, dropDistance = 1.1f, dropSpeed = 1.5f;
    public int interactionMask = Physics.Usual;

    public Signal Changed { get; } = new();
    public Signal SlotSelected { get; } = new();

    // What he carries
    public int SelectedIndex { get; private set; }
    public InventoryItem? SelectedItem => GetItem(SelectedIndex);
    public InventoryItem? GetItem(int index) => null;
    public int CountItem(string id) => 0;
    public bool HasFreeSlot => false;
    public bool CanAccept(string itemId, int stackLimit) => false;
    public bool CanGrantStack(InventoryItem? definition, int amount, int totalLimit) => false;
    public Sprite? ReservedCraftIcon(int slot) => null;
    public bool TryPickup(InventoryItem? item, bool select) => false;
    public bool TryGrantStack(InventoryItem? definition, int amount, int totalLimit) => false;
    public void SelectSlot(int index) { }
    public bool SelectItem(string id) => false;
    public void ConsumeSelected() { }
    public bool ConsumeLoadedFirewood(InventoryItem? item) => false;
    public void ConsumeForSoupThrow(float duration) { }
    public bool TryConsumeItems(string id, int amount) => false;
    public int RemoveAllItems(string itemId) => 0;
    public InventoryItem? TakeSelectedForUse(SceneObject? parent) => null;
    public bool ReturnUsedItem(InventoryItem? item, int preferredSlot) => false;
    public bool DropSelected() => false;
    public bool PlaceSelected() => false;
    public bool CanReserveCraftOutput(string resource, int amount) => false;
    public bool TryReserveCraftOutput(object? owner, string resource, int amount, Sprite? outputIcon, bool showIcon) => false;
    public void ShowReservedCraftIcon(object owner) { }
    public void ReleaseCraftReservation(object owner) { }
    public bool TryCompleteReservedCraft(object? owner, InventoryItem? definition, out InventoryItem? result) { result = null; return false; }
    public void PlayHeldItemAction(InventoryItem? item) { }
    public void RefreshSelection() { }
    public void RefreshHeldViews(bool visible) { }

    // What he does
    public bool CanControl => false;
    public bool UsesTouch => false;
    public Camera? View => view;
    public InventoryUseTarget? InteractionTarget => null;
    public InventoryUseTarget? ProgressTarget => null;
    public string Prompt { get; set; } = "";
    public bool IsInteractHeld => false;
    public void SetTouchInteractHeld(bool held) { }
    public bool InteractionsLocked => false;
    public bool SuppressStandardActionUI { get; set; }
    public bool IsInVehicleSeat => false;
    public bool CanHandInteract => false;
    public bool CanActionInteract => false;
    public bool CanInteract => false;
    public bool PrimaryActionSelected => false;
    public string? EquipmentButtonLabel => null;
    public double LastChoreAt { get; private set; } = double.NegativeInfinity;
    public double LastSnowmanWorkAt { get; set; } = double.NegativeInfinity;
    public float SnowballHintAlpha => 0;
    public bool CabinRadioAction => false;
    public string CabinPrimaryHint => "";
    public Canvas? VehicleInventoryCanvas => hud.IfAlive?.Above<Canvas>();
    public void Interact(bool useEquipment) { }
    public void InteractCategory(bool action) { }
    public void ShowNotice(string message, float seconds) { }
    public void WarnLeaveHouse(double deadline) { }
    public bool IsLookingAt(InventoryUseTarget? target, float distance) => false;
    public bool TryLockInteractions(object? owner) => false;
    public void UnlockInteractions(object? owner) { }
    public void SetVehicleSeatTarget(InventoryUseTarget? target, Action? exit) { }
    public void ShowSnowballHint() { }
    public void FinishSnowballHint() { }
}
