namespace Zumel.Winter;

/// <summary>Which terrain lies under a point, and how high.</summary>
public static class TerrainSurface
{
    public static Terrain? Find(Vector3 point, Terrain? preferred)
    {
        if (preferred is { IsActive: true } && preferred.Contains(point)) return preferred;
        foreach (var terrain in Terrain.All)
            if (terrain.IsActive && terrain.Contains(point)) return terrain;
        return null;
    }

    public static float Height(Vector3 point, Terrain? preferred, float fallback) => Find(point, preferred)?.HeightAt(point) ?? fallback;
}
