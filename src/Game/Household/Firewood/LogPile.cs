namespace Zumel.Activities;

/// <summary>The chopped logs in the shed. Whoever finds none left, and could carry more, learns where they come from.</summary>
internal sealed class LogPile : Component
{
    private const float Near = 3;               // m

    public InventoryItem[] logs = [];

    protected override void Frame()
    {
        if (Controller.instance is not { } boy || Vector3.Distance(boy.Object.Position, Object.Position) > Near) return;
        if (Array.Exists(logs, static log => log is { Alive: true, IsActive: true, Owner: null, InUse: false })) return;
        if (boy.Get<PlayerInventory>()?.CountItem(ItemIds.Firewood) >= FirewoodRules.Capacity) return;
        Scenes.Find<DadLeisureAI>()?.Teach(Lesson.WoodUsedUp);
        Destroy();
    }
}
