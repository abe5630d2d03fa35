namespace Zumel.World;

/// <summary>The film of the expulsion.</summary>
internal static class ExpulsionObjects
{
    public static void Build(Estate estate) { }
}
