namespace Zumel.World;

/// <summary>The place of the cushion on the sofa.</summary>
internal static class CushionObjects
{
    public static void Build(Estate estate) { }
}
