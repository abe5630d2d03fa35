namespace Zumel.World;

/// <summary>Where he steams himself.</summary>
internal static class BathVisitObjects
{
    public static void Build(Estate estate) { }
}
