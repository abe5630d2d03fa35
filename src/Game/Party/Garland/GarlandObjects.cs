namespace Zumel.World;

/// <summary>The twinkling of the garlands.</summary>
internal static class GarlandObjects
{
    public static void Build(Estate estate) { }
}
