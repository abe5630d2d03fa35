namespace Zumel.World;

/// <summary>What a spoiled borscht does to the kitchen.</summary>
internal static class SpoiledSoupObjects
{
    public static void Build(Estate estate) { }
}
