namespace Zumel.Winter;

/// <summary>The snow that the tiles show: how high it lies over each pixel, so that nobody needs to cast a ray for it.</summary>
internal sealed class VisibleSnow(DaruzSnow snow)
{
    private const float LeastThickness = 0.008f;                // m of snow that is seen

    private float[] visibleSnowSurfaceY = [];                   // world height; negative infinity where no snow is seen
    private MeshVisual?[] visibleSnowRenderer = [];             // the tile that shows it

    public bool IsVisibleSnowPixel(int pixel) =>
        pixel >= 0 && pixel < visibleSnowRenderer.Length && visibleSnowRenderer[pixel] is { IsActive: true, IsHidden: false };

    public float TopOf(int pixel) => visibleSnowSurfaceY[pixel];

    public void SetUp()
    {
        visibleSnowSurfaceY = new float[PathSnowGrid.Pixels];
        visibleSnowRenderer = new MeshVisual?[PathSnowGrid.Pixels];
        Array.Fill(visibleSnowSurfaceY, float.NegativeInfinity);
        foreach (var tile in snow.snowTiles)
        {
            if (tile.Mesh is not { } mesh) continue;
            var points = Array.ConvertAll(mesh.Points, tile.Object.PointToWorld);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3) Cover(tile, mesh, points, faces[i], faces[i + 1], faces[i + 2]);
        }
    }

    private void Cover(MeshVisual tile, Mesh mesh, Vector3[] points, int a, int b, int c)
    {
        var p = points[a];
        var q = points[b];
        var r = points[c];
        var grid = snow.Grid;
        var size = snow.Grid.PixelSize;
        var low = Vector3.Min(p, Vector3.Min(q, r));
        var high = Vector3.Max(p, Vector3.Max(q, r));
        var (left, near, right, far) = grid.PixelsOver(low.X, low.Z, high.X + size.X, high.Z + size.Y);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
            {
                var pixel = row * PathSnowGrid.Size + column;
                var center = grid.PixelCenter(pixel);
                if (grid.IsAtCellar(center) || !TryWeights(p, q, r, center, out var weights)) continue;
                if (Vector3.Dot(weights, new(AlphaOf(mesh, a), AlphaOf(mesh, b), AlphaOf(mesh, c))) < 0.5f) continue;
                var height = Vector3.Dot(weights, new(p.Y, q.Y, r.Y));
                if (height <= visibleSnowSurfaceY[pixel] || height < grid.GroundHeight(center) + LeastThickness) continue;
                visibleSnowSurfaceY[pixel] = height;
                visibleSnowRenderer[pixel] = tile;
            }
    }

    private static float AlphaOf(Mesh mesh, int corner) => corner < mesh.Colors.Length ? mesh.Colors[corner].A : 1;

    /// <summary>How much each corner of a triangle counts at a point, seen from above; false beside it, and for one without area.</summary>
    public static bool TryWeights(Vector3 a, Vector3 b, Vector3 c, Vector3 point, out Vector3 weights)
    {
        const float Smallest = 0.000001f;       // square metres, doubled
        const float Edge = -0.001f;
        weights = default;
        var area = (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);
        if (MathF.Abs(area) < Smallest) return false;
        var atB = ((point.X - a.X) * (c.Z - a.Z) - (point.Z - a.Z) * (c.X - a.X)) / area;
        var atC = ((b.X - a.X) * (point.Z - a.Z) - (b.Z - a.Z) * (point.X - a.X)) / area;
        weights = new(1 - atB - atC, atB, atC);
        return weights is { X: >= Edge, Y: >= Edge, Z: >= Edge };
    }
}
