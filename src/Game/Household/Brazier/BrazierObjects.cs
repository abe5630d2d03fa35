namespace Zumel.World;

/// <summary>The brazier and its board.</summary>
internal static class BrazierObjects
{
    public static void Build(Estate estate) { }
}
