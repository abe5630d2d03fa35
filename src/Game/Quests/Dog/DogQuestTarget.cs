using Zumel.Inventory;

namespace Zumel.YardDog;

/// <summary>The yard dog as something to feed and to set free. Not built yet: nobody can do either.</summary>
public class DogQuestTarget : InventoryUseTarget
{
    public override AimTurn AimTurn => AimTurn.Dog;

    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found) =>
        !found.Alive && TryGetAreaTarget(inventory.View!, inventory.player.IfAlive?.Object, out var dog) ? dog : found;

    public static bool TryGetAreaTarget(Camera view, SceneObject? player, out DogQuestTarget? target) { target = null; return false; }
}
