namespace Zumel.Snowballs;

public static class SnowballSnowQuery
{
    private const float EnoughLayer = 0.35f;    // of the terrain's surface
    private const float PathLayer = 0.5f;       // m above or below the terrain that still belong to a path

    /// <summary>Whether this is snow a snowball can be made of.</summary>
    public static bool IsSnow(Hit hit, DaruzSnow? dynamicSnow)
    {
        if (!hit.Shape.Alive) return false;
        if (hit.Shape.Above<SnowballSnowSurface>() is { } marked) return marked.SuppliesSnow;
        if (hit.Shape.Above<InventoryItem>() != null) return false;
        var isPath = dynamicSnow.Alive && dynamicSnow.IsPath(hit.Point);
        if (hit.Shape is TerrainShape ground)
            return isPath ? dynamicSnow!.HasLooseSnow(hit.Point) : IsSnowLayer(ground.Terrain, hit.Point);
        if (!LooksLikeSnow(hit.Shape)) return false;
        var isOnPath = isPath && TerrainSurface.IsNear(hit.Point, PathLayer);
        return !isOnPath || dynamicSnow!.HasLooseSnow(hit.Point);
    }

    private static bool IsSnowLayer(Terrain? terrain, Vector3 point)
    {
        if (!terrain.Alive) return false;
        var share = 0f;
        for (var layer = 0; layer < terrain.LayerNames.Length; layer++)
            if (SnowName(terrain.LayerNames[layer])) share += terrain.LayerAt(point, layer);
        return share >= EnoughLayer;
    }

    private static bool LooksLikeSnow(Shape shape)
    {
        if (shape.Above<Visual>() is { } visual)
            foreach (var material in visual.Materials)
                if (LooksLikeSnow(material)) return true;
        return SnowName(shape.Name);
    }

    internal static bool LooksLikeSnow(Material material) => SnowName(material.Name) || material.Shader.Contains("Deformable Terrain Snow");

    private static bool SnowName(string? name) => name != null
        && (name.Contains("snow", StringComparison.OrdinalIgnoreCase) || name.Contains("снег", StringComparison.OrdinalIgnoreCase));
}
