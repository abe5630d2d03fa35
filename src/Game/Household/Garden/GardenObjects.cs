namespace Zumel.World;

/// <summary>The beds of the garden.</summary>
internal static class GardenObjects
{
    public static void Build(Estate estate) { }
}
