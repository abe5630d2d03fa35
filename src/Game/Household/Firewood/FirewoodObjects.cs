namespace Zumel.World;

/// <summary>The chopping block, and the feeding of fires.</summary>
internal static class FirewoodObjects
{
    public static void Build(Estate estate) { }
}
