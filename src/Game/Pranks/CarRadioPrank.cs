using Zumel.Inventory;

namespace Zumel.Pranks;

/// <summary>The radio of the father's car.</summary>
public class CarRadioPrank : InventoryUseTarget
{
    public bool HasFlash => false;

    public static bool TryGetRadioTarget(Camera view, Shape? closest, InventoryItem? selected, out CarRadioPrank? target) { target = null; return false; }
}
