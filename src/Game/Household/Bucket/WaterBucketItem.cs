namespace Zumel.Inventory;

/// <summary>What is in a bucket.</summary>
public class WaterBucketItem : Component
{
    public bool IsFilled => false;
}
