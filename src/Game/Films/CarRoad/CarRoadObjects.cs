namespace Zumel.World;

/// <summary>The film of the escape by car.</summary>
internal static class CarRoadObjects
{
    public static void Build(Estate estate) { }
}
