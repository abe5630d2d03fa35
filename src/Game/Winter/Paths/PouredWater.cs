namespace Zumel.Winter;

/// <summary>A thin sheet of water over the snow of a block, for the moment of pouring.</summary>
internal sealed class PouredWater
{
    private static readonly (int X, int Z)[] corners = [(0, 0), (0, 1), (1, 1), (1, 0)];

    private readonly DaruzSnow snow;
    private readonly List<int> pixels;
    private readonly int left;                  // first column of pixels
    private readonly int near;                  // first row of pixels
    private readonly int across;                // how many corners are in a row
    private readonly Vector3 first;             // corner
    private readonly float[] heights;           // of the corners, row by row

    public PouredWater(DaruzSnow snow, List<int> pixels)
    {
        this.snow = snow;
        this.pixels = pixels;
        left = pixels.Min(ColumnOf);
        near = pixels.Min(RowOf);
        across = pixels.Max(ColumnOf) - left + 2;
        first = snow.Grid.PixelCenter(near * PathSnowGrid.Size + left) - Step(0.5f, 0.5f);
        heights = new float[across * (pixels.Max(RowOf) - near + 2)];
    }

    private static int ColumnOf(int pixel) => pixel % PathSnowGrid.Size;
    private static int RowOf(int pixel) => pixel / PathSnowGrid.Size;

    private Vector3 Step(float columns, float rows) => new(columns * snow.Grid.PixelSize.X, 0, rows * snow.Grid.PixelSize.Y);

    private Vector3 CornerAt(int index) => first + Step(index % across, index / across);

    public Mesh? Sheet(float offset)
    {
        var covered = pixels.Where(pixel => snow.Cover.IsFull(pixel) && snow.InsidePourPath(snow.Grid.PixelCenter(pixel))).ToHashSet();
        if (covered.Count == 0) return null;
        LayOnSnow();
        var points = new List<Vector3>();
        var uv = new List<Vector2>();
        var faces = new List<int>();
        foreach (var pixel in covered)
        {
            var start = points.Count;
            foreach (var (x, z) in corners)
            {
                var index = (RowOf(pixel) - near + z) * across + ColumnOf(pixel) - left + x;
                var corner = CornerAt(index);
                points.Add(corner with { Y = heights[index] + offset });
                uv.Add(new(FromEdge(index, covered), 0));
            }
            faces.AddRange([start, start + 1, start + 2, start, start + 2, start + 3]);
        }
        return Mesh.Fleeting("Puddle matching frozen block", points, uv, faces);
    }

    /// <summary>Metres from a corner to the edge of the sheet, as far as its water is thinner there.</summary>
    private float FromEdge(int corner, HashSet<int> covered)
    {
        const int shore = 4;                    // pixels
        var column = left + corner % across;
        var row = near + corner / across;
        for (var away = 0; away < shore; away++)
            for (var i = -away - 1; i <= away; i++)
            {
                var isDryAcross = IsDry(column + i, row - away - 1) || IsDry(column + i, row + away);
                var isDryAlong = IsDry(column - away - 1, row + i) || IsDry(column + away, row + i);
                if (isDryAcross || isDryAlong) return away * snow.Grid.PixelSize.X;
            }
        return shore * snow.Grid.PixelSize.X;

        bool IsDry(int x, int z) => !covered.Contains(z * PathSnowGrid.Size + x);
    }

    /// <summary>The snow lies as high as the tiles show it, and nowhere lower than full snow does.</summary>
    private void LayOnSnow()
    {
        for (var i = 0; i < heights.Length; i++) heights[i] = snow.Grid.GroundHeight(CornerAt(i)) + snow.fullSnowHeight;
        var last = CornerAt(heights.Length - 1);
        foreach (var tile in snow.snowTiles)
        {
            var low = tile.Bounds.Min;
            var high = tile.Bounds.Max;
            var isUnderSheet = low.X <= last.X && high.X >= first.X && low.Z <= last.Z && high.Z >= first.Z;
            if (!isUnderSheet || tile.Mesh is not { } mesh) continue;
            var points = Array.ConvertAll(mesh.Points, tile.Object.PointToWorld);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3) Raise(points[faces[i]], points[faces[i + 1]], points[faces[i + 2]]);
        }
    }

    /// <summary>Lifts the corners under a triangle up to it.</summary>
    private void Raise(Vector3 a, Vector3 b, Vector3 c)
    {
        const float edge = 0.01f;               // of a pixel: what lies on a triangle's edge counts
        var size = snow.Grid.PixelSize;
        var low = Vector3.Min(a, Vector3.Min(b, c)) - first;
        var high = Vector3.Max(a, Vector3.Max(b, c)) - first;
        var fromColumn = Math.Max(0, (int)MathF.Ceiling(low.X / size.X - edge));
        var toColumn = Math.Min(across - 1, (int)MathF.Floor(high.X / size.X + edge));
        var fromRow = Math.Max(0, (int)MathF.Ceiling(low.Z / size.Y - edge));
        var toRow = Math.Min(heights.Length / across - 1, (int)MathF.Floor(high.Z / size.Y + edge));
        for (var row = fromRow; row <= toRow; row++)
            for (var column = fromColumn; column <= toColumn; column++)
            {
                var index = row * across + column;
                if (VisibleSnow.TryWeights(a, b, c, CornerAt(index), out var weights))
                    heights[index] = MathF.Max(heights[index], Vector3.Dot(weights, new(a.Y, b.Y, c.Y)));
            }
    }
}
