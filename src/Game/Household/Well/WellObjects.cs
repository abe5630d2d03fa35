namespace Zumel.World;

/// <summary>The well with its winch.</summary>
internal static class WellObjects
{
    public static void Build(Estate estate) { }
}
