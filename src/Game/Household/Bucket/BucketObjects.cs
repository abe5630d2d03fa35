namespace Zumel.World;

/// <summary>The bucket and its pouring.</summary>
internal static class BucketObjects
{
    public static void Build(Estate estate) { }
}
