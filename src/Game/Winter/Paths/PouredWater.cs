namespace Zumel.Winter;

/// <summary>A thin sheet of water over the snow of a block, for the moment of pouring.</summary>
internal sealed class PouredWater(DaruzSnow snow)
{
    private static readonly (int X, int Z)[] corners = [(-1, -1), (-1, 1), (1, 1), (1, -1)];

    private readonly PathSnowGrid grid = snow.Grid;

    public Mesh? Over(List<int> pixels, float offset)
    {
        var half = grid.PixelSize / 2;
        var surface = SurfaceOver(pixels);
        var points = new List<Vector3>();
        var uv = new List<Vector2>();
        var faces = new List<int>();
        foreach (var pixel in pixels)
        {
            var center = grid.PixelCenter(pixel);
            if (!snow.Cover.IsFull(pixel) || !snow.InsidePourPath(center)) continue;
            var first = points.Count;
            foreach (var (x, z) in corners)
            {
                var corner = center + new Vector3(x * half.X, 0, z * half.Y);
                points.Add(corner with { Y = VisibleHeight(corner, surface) + offset });
                uv.Add(new(corner.X, corner.Z));
            }
            faces.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return points.Count == 0 ? null : Mesh.Fleeting("Puddle matching frozen block", points, uv, faces);
    }

    /// <summary>The triangles of the tiles over a block and a pixel around it.</summary>
    private List<(Vector3 A, Vector3 B, Vector3 C)> SurfaceOver(List<int> pixels)
    {
        var rim = new Vector3(grid.PixelSize.X, 0, grid.PixelSize.Y);
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var pixel in pixels)
        {
            var center = grid.PixelCenter(pixel);
            low = Vector3.Min(low, center - rim);
            high = Vector3.Max(high, center + rim);
        }
        var found = new List<(Vector3, Vector3, Vector3)>();
        foreach (var tile in snow.snowTiles)
        {
            if (tile.Mesh is not { } mesh) continue;
            var points = Array.ConvertAll(mesh.Points, tile.Object.PointToWorld);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3)
                {
                    var a = points[faces[i]];
                    var b = points[faces[i + 1]];
                    var c = points[faces[i + 2]];
                    var from = Vector3.Min(a, Vector3.Min(b, c));
                    var to = Vector3.Max(a, Vector3.Max(b, c));
                    if (from.X <= high.X && to.X >= low.X && from.Z <= high.Z && to.Z >= low.Z) found.Add((a, b, c));
                }
        }
        return found;
    }

    private float VisibleHeight(Vector3 point, List<(Vector3 A, Vector3 B, Vector3 C)> surface)
    {
        var height = grid.GroundHeight(point) + snow.fullSnowHeight;
        foreach (var (a, b, c) in surface)
            if (VisibleSnow.TryWeights(a, b, c, point, out var weights))
                height = MathF.Max(height, Vector3.Dot(weights, new(a.Y, b.Y, c.Y)));
        return height;
    }
}
