namespace Zumel.World;

/// <summary>What can be found in the outhouse, and its stains.</summary>
internal static class PoopObjects
{
    public static void Build(Estate estate) { }
}
