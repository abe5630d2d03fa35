namespace Zumel.World;

/// <summary>The films of the back gate and of the snowman.</summary>
internal static class YardEndingObjects
{
    public static void Build(Estate estate) { }
}
