namespace Zumel.Winter;

/// <summary>The snow on the yard's paths.</summary>
public class DaruzSnow : Component
{
    public bool IsPath(Vector3 point) => false;
    public float SampleSnowDepth(Vector3 point) => 0;
    public float SnowSurfaceHeight(Vector3 point) => TerrainSurface.Height(point, null, point.Y) + 0.245f * SampleSnowDepth(point);
    public bool TrySnowTop(Vector3 point, out float height) { height = 0; return false; }
    public bool CanHudShovel => false;
    public void Shovel() { }
}
