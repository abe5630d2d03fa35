using Zumel.Inventory;

namespace Zumel.YardDog;

/// <summary>The yard dog as something to feed and to set free.</summary>
public class DogQuestTarget : InventoryUseTarget
{
    public static bool TryGetAreaTarget(Camera view, SceneObject? player, out DogQuestTarget? target) { target = null; return false; }
}
