namespace Zumel.World;

/// <summary>The boy's way of throwing vegetables.</summary>
internal static class ThrowingObjects
{
    public static void Build(Estate estate) => estate.Boy.Add<VegetableThrowEquipment>();
}
