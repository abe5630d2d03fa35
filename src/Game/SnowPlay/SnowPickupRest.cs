using Zumel.Winter;

namespace Zumel.Snowballs;

/// <summary>Keeps a loose thing on top of the snow.</summary>
public class SnowPickupRest : Component
{
    /// <summary>How far a body with these shapes must rise to lie on the snow; negative above it.</summary>
    public static bool TryLift(DaruzSnow? snow, Shape[] shapes, out float lift) { lift = 0; return false; }
}
