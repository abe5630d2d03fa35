namespace Zumel.Inventory;

/// <summary>A touch button that acts once when pressed and counts as held for as long as the finger stays.</summary>
public class InventoryInteractHoldButton : UiComponent
{
    private bool action;
    private PlayerInventory? inventory;
    private Button? button;
    private int? pointer;

    public void Bind(PlayerInventory inventory, bool actionButton)
    {
        this.inventory = inventory;
        action = actionButton;
        button = Get<Button>();
    }

    protected override void PointerDown(Pointer p)
    {
        if (pointer != null || !inventory.Alive || button is not { Alive: true, CanUse: true }) return;
        pointer = p.Id;
        inventory.SetTouchInteractHeld(true);
        inventory.InteractCategory(action);
    }

    protected override void PointerUp(Pointer p) => Release(p.Id);
    protected override void PointerLeft(Pointer p) => Release(p.Id);
    protected override void Disabled() => Release(pointer);

    private void Release(int? id)
    {
        if (pointer == null || id != pointer) return;
        pointer = null;
        inventory.IfAlive?.SetTouchInteractHeld(false);
    }
}
