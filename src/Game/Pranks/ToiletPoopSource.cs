using Zumel.Inventory;

namespace Zumel.Pranks;

/// <summary>The hole of the outhouse.</summary>
public class ToiletPoopSource : InventoryUseTarget
{
    public static bool TryAim(Shape? nearest, float distance, Camera view, InventoryItem? held, out ToiletPoopSource? target) { target = null; return false; }
}
