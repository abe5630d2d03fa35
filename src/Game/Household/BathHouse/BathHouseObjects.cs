namespace Zumel.World;

/// <summary>The climate, stove and steam of the bath house.</summary>
internal static class BathHouseObjects
{
    public static void Build(Estate estate) { }
}
