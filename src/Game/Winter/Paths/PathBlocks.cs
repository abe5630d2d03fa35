namespace Zumel.Winter;

/// <summary>Divides the paths into blocks: one where paths meet or end, and between those a row of about square ones.</summary>
internal sealed class PathBlocks(DaruzSnow snow)
{
    private const float Reach = DaruzPathLayout.Width / 2;      // of a block at the end of a path, along it
    private const float SameEnd = 0.1f;                         // m
    private const float Narrowest = 0.5f;           // m
    private const float ShortestMiddle = 0.01f;     // m
    private const int IdsOfPath = 1000;                         // the first so many are those of the ends

    private readonly Dictionary<int, List<int>> pathBlocks = [];                // the pixels of each block
    private readonly Dictionary<int, Vector3> pathBlockCenters = [];
    private int[] pathBlockIds = [];                                            // the block of each pixel

    public Dictionary<int, List<int>>.KeyCollection All => pathBlocks.Keys;

    public int? Of(int pixel) => pathBlockIds.Length > 0 && pathBlockIds[pixel] >= 0 ? pathBlockIds[pixel] : null;
    public int? At(Vector3 point) => Of(snow.Grid.PixelIndex(point));
    public List<int> PixelsOf(int block) => pathBlocks[block];
    public Vector3 CenterOf(int block) => pathBlockCenters[block];

    public void BuildPathBlocks()
    {
        pathBlockIds = Divide();
        for (var pixel = 0; pixel < pathBlockIds.Length; pixel++)
        {
            if (Of(pixel) is not { } block) continue;
            if (!pathBlocks.TryGetValue(block, out var pixels)) pathBlocks[block] = pixels = [];
            pixels.Add(pixel);
        }
        foreach (var (block, pixels) in pathBlocks)
            pathBlockCenters[block] = pixels.Aggregate(Vector3.Zero, (sum, pixel) => sum + snow.Grid.PixelCenter(pixel)) / pixels.Count;
    }

    /// <summary>The number of each pixel's block, -1 without one.</summary>
    private int[] Divide()
    {
        var grid = snow.Grid;
        var paths = MeasurePaths();
        var ids = new int[PathSnowGrid.Pixels];
        for (var pixel = 0; pixel < ids.Length; pixel++)
        {
            var center = grid.PixelCenter(pixel);
            ids[pixel] = grid.IsPathPixel(pixel) && grid.IsOpenYard(center) ? IdAt(new(center.X, center.Z), paths) : -1;
        }
        var spacing = grid.PixelSize;
        var narrowest = MathF.Max(snow.minimumBlockWidth, Narrowest);
        SnowBlockLayout.MergeNarrowRegions(ids, PathSnowGrid.Size, PathSnowGrid.Size, spacing.X, spacing.Y, narrowest);
        return ids;
    }

    /// <summary>The length of each path and the numbers of its ends; paths that meet share one.</summary>
    private static (float Length, int Start, int End)[] MeasurePaths()
    {
        var ends = new List<Vector2>();
        int Node(Vector2 point)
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
            return (length, Node(path[0]), Node(path[^1]));
        })];
    }

    private static int IdAt(Vector2 point, (float Length, int Start, int End)[] paths)
    {
        var nearest = 0;
        var along = 0f;
        var least = float.MaxValue;
        for (var k = 0; k < paths.Length; k++)
        {
            var path = DaruzPathLayout.Paths[k];
            var before = 0f;
            for (var i = 1; i < path.Length; i++)
            {
                var square = Vector2.DistanceSquared(point, DaruzPathLayout.Nearest(point, path[i - 1], path[i], out var share));
                var length = Vector2.Distance(path[i - 1], path[i]);
                if (square < least)
                {
                    nearest = k;
                    along = before + share * length;
                    least = square;
                }
                before += length;
            }
        }
        var (whole, start, end) = paths[nearest];
        if (along < Reach) return start;
        if (along >= whole - Reach) return end;
        var middle = MathF.Max(whole - 2 * Reach, ShortestMiddle);
        var count = Math.Max(1, (int)MathF.Round(middle / DaruzPathLayout.Width));
        return IdsOfPath * (nearest + 1) + Math.Clamp((int)MathF.Floor((along - Reach) / middle * count), 0, count - 1);
    }
}
