namespace Zumel.Interaction;

/// <summary>The broken rungs of the attic ladder.</summary>
public class AtticLadderRepair : InventoryUseTarget
{
    public AtticLadderFocus? Focus => null;
}
