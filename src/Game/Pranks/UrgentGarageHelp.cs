using Zumel.Inventory;

namespace Zumel.Quests.GarageHelp;

/// <summary>The father under his car wants a tool, now.</summary>
public class UrgentGarageHelp : InventoryUseTarget
{
    public bool IsPending => false;

    public static bool TryGetHandoverTarget(Camera view, Shape? nearest, float nearestDistance, out UrgentGarageHelp? target) { target = null; return false; }

    public bool IsHandoverAimed(Camera view) => false;
}
