namespace Zumel.World;

/// <summary>The virus on his laptop.</summary>
internal static class VirusObjects
{
    public static void Build(Estate estate) { }
}
