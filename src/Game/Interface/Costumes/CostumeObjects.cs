namespace Zumel.World;

/// <summary>The costume that the father wears in a run.</summary>
internal static class CostumeObjects
{
    public static void Build(Estate estate) { }
}
