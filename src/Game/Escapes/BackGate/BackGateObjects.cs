namespace Zumel.World;

/// <summary>The back gate and all that keeps it shut.</summary>
internal static class BackGateObjects
{
    public static void Build(Estate estate) { }
}
