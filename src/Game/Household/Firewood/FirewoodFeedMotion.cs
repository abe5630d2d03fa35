namespace Zumel.Inventory;

/// <summary>Throws logs from the boy's arms into a fire.</summary>
public class FirewoodFeedMotion : Component
{
    public bool HidesHeld => false;

    public void Bind(PlayerInventory owner) { }
}
