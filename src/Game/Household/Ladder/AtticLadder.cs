namespace Zumel.Interaction;

/// <summary>The way up to the attic. Not built yet: nobody climbs.</summary>
public class AtticLadder : Component
{
    /// <summary>Carries the player on, if one of the ladders has him. Called before he moves by himself.</summary>
    public static bool ApplyMovement(Controller player, Body body, CapsuleShape capsule, Vector2 input, bool acceptsInput, bool jumpRequested) => false;

    public static void Release(Controller player) { }

    public static bool TryGetHandTarget(Controller? player, Camera camera, out InventoryUseTarget? target, out float distance)
    {
        target = null;
        distance = 0;
        return false;
    }

    public bool CanInteract(Controller? player) => false;
}
