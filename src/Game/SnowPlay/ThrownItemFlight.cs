using Zumel.Inventory;

namespace Zumel.Throwing;

/// <summary>Watches a thing that was let go with some speed until it has hit something.</summary>
public class ThrownItemFlight : Component
{
    public bool IsFlying { get; private set; }

    public static void Begin(InventoryItem? item, Vector3 velocity, SceneObject? owner) { }

    /// <summary>Tells whoever can be hit that he was.</summary>
    public static void NotifySanta(Shape? target, SceneObject? thrower, InventoryItem? item) { }

    public static Vector3 AimVelocity(Vector3 from, Vector3 to, float speed, Shape? target) => (to - from).Normalized * speed;

    public void ReturnToLaunchSide() { }
}
