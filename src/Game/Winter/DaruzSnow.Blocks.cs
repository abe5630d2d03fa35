namespace Zumel.Winter;

// How the paths fall into blocks: one where paths meet or end, and between those a row of them about as long as a path is wide.
public partial class DaruzSnow
{
    private const string CellarEntranceId = "_CellarEntrance";
    private const float Reach = DaruzPathLayout.Width / 2;      // of a block at the end of a path, along it
    private const float SameEnd = 0.1f;                         // m
    private const float CellarRim = 0.42f;                      // m without snow around the cellar doors
    private const float LeastThickness = 0.008f;                // m of snow that is seen

    private int[] pathBlockIds = [];            // of each pixel, -1 without one
    private readonly Dictionary<int, List<int>> pathBlocks = [];
    private readonly Dictionary<int, Vector3> pathBlockCenters = [];
    private float[]? visibleSnowSurfaceY;       // world height; negative infinity where no snow is seen
    private MeshVisual?[] visibleSnowRenderer = [];

    private void BuildPathBlocks()
    {
        pathBlockIds = new int[Pixels];
        Array.Fill(pathBlockIds, -1);
        pathBlocks.Clear();
        pathBlockCenters.Clear();
        var paths = MeasurePaths();
        for (var pixel = 0; pixel < Pixels; pixel++)
        {
            var center = PixelCenter(pixel);
            if (IsPathPixel(pixel) && InYard(center) && !InCellarEntrance(center)) pathBlockIds[pixel] = BlockAt(new(center.X, center.Z), paths);
        }
        SnowBlockLayout.MergeNarrowRegions(pathBlockIds, MaskSize, MaskSize, PixelSize.X, PixelSize.Y, MathF.Max(minimumBlockWidth, 0.5f));

        for (var pixel = 0; pixel < Pixels; pixel++)
        {
            var id = pathBlockIds[pixel];
            if (id < 0) continue;
            if (!pathBlocks.TryGetValue(id, out var block)) pathBlocks[id] = block = [];
            block.Add(pixel);
            pathBlockCenters[id] = pathBlockCenters.GetValueOrDefault(id) + PixelCenter(pixel);
        }
        foreach (var (id, block) in pathBlocks) pathBlockCenters[id] /= block.Count;
    }

    /// <summary>The length of each path and the numbers of its ends; paths that meet share one.</summary>
    private static (float Length, int Start, int End)[] MeasurePaths()
    {
        var ends = new List<Vector2>();
        int EndAt(Vector2 point)
        {
            var known = ends.FindIndex(end => Vector2.DistanceSquared(end, point) < SameEnd * SameEnd);
            if (known >= 0) return known;
            ends.Add(point);
            return ends.Count - 1;
        }
        return [.. DaruzPathLayout.Paths.Select(path =>
        {
            var length = 0f;
            for (var i = 1; i < path.Length; i++) length += Vector2.Distance(path[i - 1], path[i]);
            return (length, EndAt(path[0]), EndAt(path[^1]));
        })];
    }

    private static int BlockAt(Vector2 point, (float Length, int Start, int End)[] paths)
    {
        var (nearest, along, least) = (0, 0f, float.MaxValue);
        for (var k = 0; k < paths.Length; k++)
        {
            var (path, before) = (DaruzPathLayout.Paths[k], 0f);
            for (var i = 1; i < path.Length; i++)
            {
                var square = Vector2.DistanceSquared(point, DaruzPathLayout.Nearest(point, path[i - 1], path[i], out var share));
                var length = Vector2.Distance(path[i - 1], path[i]);
                if (square < least) (nearest, along, least) = (k, before + share * length, square);
                before += length;
            }
        }
        var (whole, start, end) = paths[nearest];
        if (along < Reach) return start;
        if (along >= whole - Reach) return end;
        var middle = MathF.Max(whole - 2 * Reach, 0.01f);
        var count = Math.Max(1, (int)MathF.Round(middle / DaruzPathLayout.Width));
        return 1000 * (nearest + 1) + Math.Clamp((int)MathF.Floor((along - Reach) / middle * count), 0, count - 1);
    }

    /// <summary>Of the block under a point; the point itself where there is none.</summary>
    public Vector3 BlockCenter(Vector3 point) =>
        pathBlockIds.Length > 0 && pathBlockCenters.TryGetValue(pathBlockIds[PixelIndex(point)], out var center) ? center : point;

    /// <summary>Every block begins either full or cleared.</summary>
    private void NormalizeBinarySnowBlocks()
    {
        recovering.Clear();
        recovered.Clear();
        foreach (var block in pathBlocks.Values)
        {
            var (seen, depth) = (0, 0f);
            foreach (var pixel in block)
                if (IsVisibleSnowPixel(pixel)) (seen, depth) = (seen + 1, depth + preciseDepth![pixel]);
            var isFull = seen > 0 && depth / seen >= 0.5f;
            foreach (var pixel in block)
                (coverage![pixel], preciseDepth![pixel], lastCleared[pixel]) = (isFull ? (byte)255 : (byte)0, isFull ? 1 : 0, Time.Now);
        }
        QueueClearedBlocks();
    }

    /// <summary>It snows on every cleared block where snow can be seen at all.</summary>
    private void QueueClearedBlocks()
    {
        foreach (var block in pathBlocks.Values)
            if (block.Exists(IsVisibleSnowPixel)) QueueCleared(block);
    }

    private void QueueCleared(List<int> block)
    {
        foreach (var pixel in block)
            if (coverage![pixel] == 0) recovering.Add(pixel);
    }

    public bool IsVisibleSnowPixel(int pixel) =>
        pixel >= 0 && pixel < visibleSnowRenderer.Length && visibleSnowRenderer[pixel] is { IsActive: true, IsHidden: false };

    /// <summary>The highest snow over each pixel, so that nobody needs to cast a ray for it.</summary>
    private void BuildVisibleSurface()
    {
        (visibleSnowSurfaceY, visibleSnowRenderer) = (new float[Pixels], new MeshVisual?[Pixels]);
        Array.Fill(visibleSnowSurfaceY, float.NegativeInfinity);
        foreach (var tile in snowTiles)
        {
            if (tile.Mesh is not { } mesh) continue;
            var points = Array.ConvertAll(mesh.Points, tile.Object.PointToWorld);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3) Cover(tile, mesh, points, faces[i], faces[i + 1], faces[i + 2]);
        }
    }

    private void Cover(MeshVisual tile, Mesh mesh, Vector3[] points, int a, int b, int c)
    {
        const float Edge = -0.001f;
        var (p, q, r) = (points[a], points[b], points[c]);
        if (!TryWeights(p, q, r, p, out _)) return;
        var size = PixelSize;
        var (low, high) = (Vector3.Min(p, Vector3.Min(q, r)), Vector3.Max(p, Vector3.Max(q, r)));
        var (left, near, right, far) = PixelsOver(low.X, low.Z, high.X + size.X, high.Z + size.Y);
        for (var row = near; row <= far; row++)
            for (var column = left; column <= right; column++)
            {
                var pixel = row * MaskSize + column;
                if (pathBlockIds[pixel] < 0) continue;
                var center = PixelCenter(pixel);
                if (IsAtCellar(center)) continue;
                TryWeights(p, q, r, center, out var weights);
                if (weights.X < Edge || weights.Y < Edge || weights.Z < Edge) continue;
                if (Vector3.Dot(weights, new(AlphaOf(mesh, a), AlphaOf(mesh, b), AlphaOf(mesh, c))) < 0.5f) continue;
                var height = Vector3.Dot(weights, new(p.Y, q.Y, r.Y));
                if (height <= visibleSnowSurfaceY![pixel] || height < GroundHeight(center) + LeastThickness) continue;
                (visibleSnowSurfaceY[pixel], visibleSnowRenderer[pixel]) = (height, tile);
            }
    }

    private static float AlphaOf(Mesh mesh, int corner) => corner < mesh.Colors.Length ? mesh.Colors[corner].A : 1;

    private bool IsAtCellar(Vector3 point) => cellarEntrance is { Z: > 0, W: > 0 }
        && MathF.Max(MathF.Abs(point.X - cellarEntrance.X) - cellarEntrance.Z, MathF.Abs(point.Z - cellarEntrance.Y) - cellarEntrance.W) < CellarRim;

    /// <summary>How much each corner of a triangle counts at a point, seen from above; false for one without area.</summary>
    private static bool TryWeights(Vector3 a, Vector3 b, Vector3 c, Vector3 point, out Vector3 weights)
    {
        const float Smallest = 0.000001f;       // square metres, doubled
        weights = default;
        var area = (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);
        if (MathF.Abs(area) < Smallest) return false;
        var atB = ((point.X - a.X) * (c.Z - a.Z) - (point.Z - a.Z) * (c.X - a.X)) / area;
        var atC = ((b.X - a.X) * (point.Z - a.Z) - (b.Z - a.Z) * (point.X - a.X)) / area;
        weights = new(1 - atB - atC, atB, atC);
        return true;
    }

    /// <summary>What a stroke there will break out.</summary>
    private List<SnowBlockFracture.Cell> CaptureSnowBlock(Vector3 point)
    {
        var cells = new List<SnowBlockFracture.Cell>();
        if (!blockFracture.Alive || pathBlockIds.Length == 0 || !pathBlocks.TryGetValue(pathBlockIds[PixelIndex(point)], out var block)) return cells;
        var frozen = IsFrozen(point);
        foreach (var pixel in block)
        {
            if (!IsVisibleSnowPixel(pixel) || coverage![pixel] != 255 || frozen && !icePixels[pixel]) continue;
            var center = PixelCenter(pixel);
            cells.Add(new(new(center.X, center.Z), Math.Clamp(visibleSnowSurfaceY![pixel] - GroundHeight(center), 0.015f, 0.45f)));
        }
        return cells;
    }
}
