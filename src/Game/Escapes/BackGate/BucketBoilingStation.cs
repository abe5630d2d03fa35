using Zumel.Survival;

namespace Zumel.Escape.BackGate;

/// <summary>The place on the hob where a bucket is heated. Not built yet: so far the stove only knows to offer it.</summary>
public class BucketBoilingStation : InventoryUseTarget
{
    public HouseHeating? stove;
}
