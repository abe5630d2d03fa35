namespace Zumel.World;

/// <summary>The radio of the car.</summary>
internal static class CarRadioObjects
{
    public static void Build(Estate estate) { }
}
