namespace Zumel.World;

/// <summary>The film that opens a run.</summary>
internal static class IntroObjects
{
    public static void Build(Estate estate) { }
}
