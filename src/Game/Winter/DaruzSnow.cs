namespace Zumel.Winter;

/// <summary>The snow on the yard's paths.</summary>
public class DaruzSnow : Component
{
    /// <summary>A stroke has cleared a block: the snow, the block, its middle, and who did it.</summary>
    public Signal<(DaruzSnow Source, int Block, Vector3 Point, Controller? Player)> ShovelBlockCleared { get; } = new();

    public bool IsFrozen(Vector3 point) => false;
    public bool IsPath(Vector3 point) => false;
    public float SampleSnowDepth(Vector3 point) => 0;
    public float SnowSurfaceHeight(Vector3 point) => TerrainSurface.Height(point, null, point.Y) + 0.245f * SampleSnowDepth(point);
    public bool TrySnowTop(Vector3 point, out float height) { height = 0; return false; }
    public bool CanHudShovel => false;
    public void Shovel() { }
}
