namespace Zumel;

/// <summary>Tells from a hit on the ground what one walks on there.</summary>
internal static class GroundSurface
{
    private const float PathLayer = 0.55f;      // m above the terrain that still belong to the path below

    public static PlayerSurfaceKind KindOf(Hit hit, DaruzSnow? pathSnow, float clearedDepth)
    {
        if (!hit.Shape.Alive) return PlayerSurfaceKind.Wood;
        if (hit.Shape.Above<PlayerFootstepSurface>() is { } marked) return marked.Surface;

        var material = MaterialUnder(hit);
        var isSnow = material != null && SnowballSnowQuery.LooksLikeSnow(material)
            || hit.Shape.Above<SnowSurface>() != null
            || hit.Shape.Above<SnowballSnowSurface>() is { SuppliesSnow: true }
            || SnowballSnowQuery.IsSnow(hit, pathSnow);

        if ((isSnow || hit.Shape is TerrainShape) && pathSnow.Alive && pathSnow.IsPath(hit.Point) && IsOnTerrain(hit))
            return pathSnow.SampleSnowDepth(hit.Point) <= clearedDepth ? PlayerSurfaceKind.ClearedPath : PlayerSurfaceKind.SnowyPath;

        if (material != null && IsGravel(material.Name)) return PlayerSurfaceKind.ClearedPath;
        return isSnow ? PlayerSurfaceKind.Snow : PlayerSurfaceKind.Wood;
    }

    private static bool IsOnTerrain(Hit hit) => hit.Shape is TerrainShape || TerrainSurface.IsNear(hit.Point, PathLayer);

    private static bool IsGravel(string name) =>
        name.Contains("gravel", StringComparison.OrdinalIgnoreCase) || name.Contains("гравий", StringComparison.OrdinalIgnoreCase);

    private static Material? MaterialUnder(Hit hit)
    {
        if (hit.Shape.Above<Visual>() is not { } visual) return null;
        var part = hit.Shape is MeshShape { Mesh: { } mesh } && hit.Triangle >= 0 ? PartOf(mesh, hit.Triangle) : 0;
        return part < visual.Materials.Length ? visual.Materials[part] : null;
    }

    private static int PartOf(Mesh mesh, int triangle)
    {
        for (var part = 0; part < mesh.Faces.Length; part++)
        {
            triangle -= mesh.Faces[part].Length / 3;
            if (triangle < 0) return part;
        }
        return 0;
    }
}
