namespace Zumel.Snowman;

/// <summary>Sticks and branches lie on the ground without getting under the boy's feet.</summary>
public class SnowmanStickPickup : Component
{
    [AtStart]
    private static void Bind() => Scenes.Loaded.Add(Loaded);

    private static void Loaded(Scene scene)
    {
        foreach (var item in Scenes.FindAll<InventoryItem>(inactiveToo: true))
            if (item.ItemId is ItemIds.Stick or ItemIds.Branch) item.Object.GetOrAdd<SnowmanStickPickup>();
    }

    protected override void Created()
    {
        foreach (var shape in AllBelow<Shape>(inactiveToo: true)) shape.IsTrigger = true;
        Object.GetOrAdd<LooseInventoryItemGrounding>();
    }
}
