namespace Zumel.Hiding;

/// <summary>A wardrobe to hide in.</summary>
public class WardrobeHideSpot : Component
{
    public static bool IsHidden(Controller? actor) => false;
}
