namespace Zumel.World;

/// <summary>The crate with the rocket, and where it flies.</summary>
internal static class FireworkObjects
{
    public static void Build(Estate estate) { }
}
