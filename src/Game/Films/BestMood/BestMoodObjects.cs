namespace Zumel.World;

/// <summary>The film of the best mood.</summary>
internal static class BestMoodObjects
{
    public static void Build(Estate estate) { }
}
