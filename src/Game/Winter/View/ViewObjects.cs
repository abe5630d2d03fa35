namespace Zumel.World;

/// <summary>What is left out of a far or hidden view, and the baked light of the ground.</summary>
internal static class ViewObjects
{
    public static void Build(Estate estate) { }
}
