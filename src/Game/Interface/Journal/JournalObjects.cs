namespace Zumel.World;

/// <summary>The chore journal and the warnings.</summary>
internal static class JournalObjects
{
    public static void Build(Estate estate) { }
}
