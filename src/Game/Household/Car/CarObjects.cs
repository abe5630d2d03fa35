namespace Zumel.World;

/// <summary>The moving parts of the car.</summary>
internal static class CarObjects
{
    public static void Build(Estate estate) { }
}
