namespace Zumel.World;

/// <summary>The snowman who comes to life.</summary>
internal static class LivingSnowmanObjects
{
    public static void Build(Estate estate) { }
}
