namespace Zumel.Interaction;

/// <summary>The player's aim looks through the colliders on this very object.</summary>
public class InteractionRayPassthrough : Component
{
    public static bool Ignores(Shape? collider) => collider.Alive && collider.Get<InteractionRayPassthrough>() is { IsActive: true };
}
