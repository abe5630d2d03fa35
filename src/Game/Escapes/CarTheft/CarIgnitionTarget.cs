using Zumel.Inventory;
using Zumel.Pranks;

namespace Zumel.Escape;

/// <summary>The ignition, for whoever sits behind the wheel. Not built yet: nobody sits in the car.</summary>
public class CarIgnitionTarget : InventoryUseTarget
{
    /// <summary>The radio of the same car.</summary>
    public CarRadioPrank? Radio => null;
}
