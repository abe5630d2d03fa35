namespace Zumel.World;

/// <summary>The belt of the last chase.</summary>
internal static class BeltObjects
{
    public static void Build(Estate estate) { }
}
