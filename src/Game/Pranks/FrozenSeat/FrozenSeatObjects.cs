namespace Zumel.World;

/// <summary>The outhouse seat that can be iced.</summary>
internal static class FrozenSeatObjects
{
    public static void Build(Estate estate) { }
}
