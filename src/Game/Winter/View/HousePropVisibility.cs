namespace Zumel.Rendering;

/// <summary>Hides what stands in the house while nobody can look in.</summary>
public class HousePropVisibility : Component
{
    public Bounds indoorVolume;
}
