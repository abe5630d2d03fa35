namespace Zumel.World;

/// <summary>Where he works on his car.</summary>
internal static class GarageVisitObjects
{
    public static void Build(Estate estate) { }
}
