namespace Zumel.World;

/// <summary>The key, the seat and the way out by car.</summary>
internal static class CarTheftObjects
{
    public static void Build(Estate estate) { }
}
