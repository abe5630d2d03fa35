namespace Zumel.Interaction;

/// <summary>What the hand takes hold of to climb a ladder.</summary>
public class AtticUseTarget : InventoryUseTarget
{
    public AtticLadder? ladder;
}
