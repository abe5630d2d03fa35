namespace Zumel.World;

/// <summary>The tools he calls for in the garage.</summary>
internal static class GarageHelpObjects
{
    public static void Build(Estate estate) { }
}
