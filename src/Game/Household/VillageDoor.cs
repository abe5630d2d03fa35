namespace Zumel.Interaction;

/// <summary>A door leaf on its hinge.</summary>
public class VillageDoor : InventoryUseTarget
{
    public bool allowNpcPassage = true;
    public bool open { get; private set; }
    public float OpenFraction => open ? 1 : 0;

    /// <summary>Somebody works it by hand; the boy has to wait.</summary>
    public bool InteractionManagedExternally { get; set; }

    public void Open() => open = true;
    public void Close() => open = false;
}
