namespace Zumel.World;

/// <summary>Where he cools off after too hot a bath.</summary>
internal static class BathBurnObjects
{
    public static void Build(Estate estate) { }
}
