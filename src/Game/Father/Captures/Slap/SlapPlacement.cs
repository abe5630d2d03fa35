namespace Zumel.Leisure;

/// <summary>How high the boy hangs in his father's fist. It belongs with the figure and its clips, and so it lies among the assets.</summary>
internal sealed class SlapPlacement
{
    public float eyeHeight = 2.4f;                      // m above the father's feet

    public static SlapPlacement? Read() => Resources.Load<string>("Aggression/SlapPlacement") is { } text ? Json.Read<SlapPlacement>(text) : null;
}
