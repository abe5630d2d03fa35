namespace Zumel.World;

/// <summary>Where he takes his skewer, and where he eats it.</summary>
internal static class ShashlikVisitObjects
{
    public static void Build(Estate estate) { }
}
