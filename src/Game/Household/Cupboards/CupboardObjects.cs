namespace Zumel.World;

/// <summary>The leaves and drawers of the furniture.</summary>
internal static class CupboardObjects
{
    public static void Build(Estate estate) { }
}
