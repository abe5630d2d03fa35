namespace Zumel.Throwing;

/// <summary>How hard a thrown thing hits.</summary>
public class ThrownImpactSettings : Component
{
    public float power = 1;
    public float staggerChance = 0.5f;
    public bool knockDown;                      // a hit that staggers the father fells him
    public float staggerSeconds = 0.65f;
    public float knockDownSeconds = 3;
    public float mass = 0.4f;                   // kg, in flight

    /// <summary>Tells the father that this thing has hit him.</summary>
    public void Notify(DadLeisureAI? dad, Vector3 direction, SceneObject? owner)
    {
        if (!dad.Alive || !dad.ReceiveThrownImpact(power, staggerChance, knockDown, staggerSeconds, knockDownSeconds, direction, owner)) return;
        var kind = ItemKind.Find(Get<InventoryItem>()?.ItemId);
        if (kind?.HitDeed is { } hit) AchievementProgressManager.RecordFlag(hit);
        if (kind?.FallDeed is { } fall && knockDown && dad.Hits.lastImpactStaggered) AchievementProgressManager.RecordFlag(fall);
    }
}
