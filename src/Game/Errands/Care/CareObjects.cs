namespace Zumel.World;

/// <summary>The things he calls for, and the panel that shows his call.</summary>
internal static class CareObjects
{
    public static void Build(Estate estate) { }
}
