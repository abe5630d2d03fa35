namespace Zumel.Inventory;

/// <summary>Lays down things that physics alone would not bring to rest.</summary>
public class LooseInventoryItemGrounding : Component
{
    public bool Settled { get; private set; }
}
