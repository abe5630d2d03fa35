namespace Zumel.World;

/// <summary>The wardrobe as a hiding place.</summary>
internal static class HidingObjects
{
    public static void Build(Estate estate) { }
}
