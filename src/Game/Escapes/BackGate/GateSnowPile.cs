namespace Zumel.Escape.BackGate;

/// <summary>The drift that keeps the back gate shut.</summary>
public class GateSnowPile : Component
{
    public static GateSnowPile? Aimed(Camera? camera, float distance) => null;

    public static bool TryBladeHit(Camera? camera, Vector3 point, out Vector3 impact)
    {
        impact = point;
        return false;
    }

    public bool TryDig(Camera? camera, float distance, out Vector3 point)
    {
        point = default;
        return false;
    }
}
