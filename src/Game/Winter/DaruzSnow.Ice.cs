/*
 * Freezes snow blocks on the path for a limited time and builds the thin water surface shown while
 * pouring. FreezeBlock asks CanFreezeBlock, stores the block's id with its thaw time and marks its
 * pixels; ThawBlocks undoes this when the time is up and queues the block for snow again. Each
 * change of icePixels ends in UploadIce, which repaints iceMask from it, so MakeIce has to run
 * first. Building the water surface reads the snow and changes none of it.
 */
namespace Zumel.Winter;

// Water poured on a block freezes it for a while: one stands on the ground there, and slips.
public partial class DaruzSnow
{
    public float iceLifetime = 30;              // s

    private Texture? iceMask;
    private Material? iceShardMaterial;
    private bool[] icePixels = [];
    /// <summary>
    /// Holds the same ids as frozenBlocks: freezing adds to both, thawing and melting take from
    /// both.
    /// </summary>
    private readonly Dictionary<int, double> thawAt = [];
    private readonly List<int> expiredIce = [];
    private readonly HashSet<int> frozenBlocks = [];

    public int FrozenBlockCount => frozenBlocks.Count;

    /// <summary>Within half a path's width of a path line: only there water runs and freezes.</summary>
    public bool InsidePourPath(Vector3 world) => DaruzPathLayout.Covers(new(world.X, world.Z));

    /// <summary>
    /// The block's id alone isn't enough: a block may reach beyond the pour path, so the point
    /// itself must lie inside it too.
    /// </summary>
    public bool IsFrozen(Vector3 world) =>
        frozenBlocks.Count > 0 && IsPath(world) && frozenBlocks.Contains(pathBlockIds[PixelIndex(world)]) && InsidePourPath(world);

    /// <summary>
    /// One visible pixel with full coverage is enough for the whole block. A block already frozen
    /// is refused, so pouring on it again doesn't put off its thaw.
    /// </summary>
    public bool CanFreezeBlock(Vector3 world)
    {
        if (!IsActive || mask == null || !IsPath(world) || !InsidePourPath(world)) return false;
        var key = pathBlockIds[PixelIndex(world)];
        return !frozenBlocks.Contains(key) && pathBlocks.TryGetValue(key, out var block)
            && block.Exists(pixel => coverage![pixel] == 255 && IsVisibleSnowPixel(pixel));
    }

    public bool FreezeBlock(Vector3 world)
    {
        if (!CanFreezeBlock(world)) return false;
        var key = pathBlockIds[PixelIndex(world)];
        frozenBlocks.Add(key);
        thawAt[key] = Time.Now + iceLifetime;
        foreach (var pixel in pathBlocks[key])
        {
            // Pixels outside the pour path stay unmarked, in step with IsFrozen, though their
            // block is listed as frozen.
            if (!InsidePourPath(PixelCenter(pixel))) continue;
            icePixels[pixel] = true;
            recovering.Remove(pixel);
        }
        UploadIce();
        return true;
    }

    private void ThawBlocks()
    {
        if (thawAt.Count == 0) return;
        // Ids are gathered first and removed in a second loop, so thawAt doesn't change while it
        // is read. A block frozen at 100 s with a lifetime of 30 goes in the first call from 130 s
        // on.
        expiredIce.Clear();
        foreach (var (key, when) in thawAt)
            if (when <= Time.Now) expiredIce.Add(key);
        if (expiredIce.Count == 0) return;
        foreach (var key in expiredIce)
        {
            thawAt.Remove(key);
            if (!frozenBlocks.Remove(key) || !pathBlocks.TryGetValue(key, out var block)) continue;
            foreach (var pixel in block) icePixels[pixel] = false;
            QueueCleared(block);                // it snows again on what had been cleared before it froze
        }
        UploadIce();
    }

    private void MakeIce()
    {
        icePixels = new bool[Pixels];
        iceMask = new(MaskSize, MaskSize) { Name = "Frozen path blocks", IsSmooth = false };
        UploadIce();
    }

    /// <summary>
    /// Drops all ice whatever its thaw time and, unlike ThawBlocks, queues nothing to be snowed
    /// over again.
    /// </summary>
    private void MeltAll()
    {
        frozenBlocks.Clear();
        thawAt.Clear();
        Array.Clear(icePixels);
        UploadIce();
    }

    private void UploadIce() => Paint(iceMask!, pixel => icePixels[pixel] ? (byte)255 : (byte)0, alpha: 0);

    /// <summary>A thin sheet of water over the block under a point, for the moment of pouring. The caller owns it.</summary>
    public Mesh? CreateFrozenBlockWaterSurface(Vector3 world, float offset)
    {
        if (pathBlockIds.Length == 0 || !IsPath(world) || !pathBlocks.TryGetValue(pathBlockIds[PixelIndex(world)], out var block)) return null;
        var half = PixelSize / 2;
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        // The bounds reach a whole pixel past each center, while the corners made below lie only
        // half a pixel out, so the cover around the outermost corners is included.
        foreach (var pixel in block)
        {
            var center = PixelCenter(pixel);
            (low, high) = (Vector3.Min(low, center - new Vector3(2 * half.X, 0, 2 * half.Y)), Vector3.Max(high, center + new Vector3(2 * half.X, 0, 2 * half.Y)));
        }
        var cover = CoverOver(low, high);
        var (points, uv, faces) = (new List<Vector3>(), new List<Vector2>(), new List<int>());
        foreach (var pixel in block)
        {
            var center = PixelCenter(pixel);
            if (coverage![pixel] != 255 || !IsVisibleSnowPixel(pixel) || !InsidePourPath(center)) continue;
            // Each pixel gets four points of its own, so its faces count from here: the third
            // pixel drawn starts at point 8.
            var first = points.Count;
            foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            {
                var corner = center + new Vector3(x * half.X, 0, z * half.Y);
                points.Add(corner with { Y = VisibleHeight(corner, preciseDepth![pixel], cover) + offset });
                uv.Add(new(corner.X, corner.Z));
            }
            faces.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        if (points.Count == 0) return null;
        var mesh = new Mesh { Name = "Puddle matching frozen block", Points = [.. points], Uv = [.. uv], Faces = [[.. faces]] };
        mesh.ComputeNormals();
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>A corner of the snow cover, and how thick the snow is there.</summary>
    private readonly record struct Corner(Vector3 Point, float Thickness);

    /// <summary>
    /// Collects the snow triangles whose bounds overlap the area in X and Z; height isn't compared.
    /// Thickness comes from the red of the point's color, scaled to the world, and is 0 where the
    /// mesh has no color for it.
    /// </summary>
    private List<(Corner A, Corner B, Corner C)> CoverOver(Vector3 low, Vector3 high)
    {
        var found = new List<(Corner, Corner, Corner)>();
        foreach (var tile in snowTiles)
        {
            if (tile.Mesh is not { } mesh) continue;
            var scale = tile.Object.WorldScale.Y;
            Corner At(int i) => new(tile.Object.PointToWorld(mesh.Points[i]), i < mesh.Colors.Length ? mesh.Colors[i].R * scale : 0);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i + 2 < faces.Length; i += 3)
                {
                    var (a, b, c) = (At(faces[i]), At(faces[i + 1]), At(faces[i + 2]));
                    var (from, to) = (Vector3.Min(a.Point, Vector3.Min(b.Point, c.Point)), Vector3.Max(a.Point, Vector3.Max(b.Point, c.Point)));
                    if (from.X <= high.X && to.X >= low.X && from.Z <= high.Z && to.Z >= low.Z) found.Add((a, b, c));
                }
        }
        return found;
    }

    /// <summary>
    /// Takes the higher of two surfaces: ground plus snow depth, and the cover mesh lowered where
    /// snow is missing. At depth 0.5 and thickness 0.4 the mesh counts 0.5 * 0.45 * 0.4 = 0.09
    /// lower. The slightly negative Edge keeps a point on a shared edge from falling between two
    /// triangles by rounding.
    /// </summary>
    private float VisibleHeight(Vector3 point, float depth, List<(Corner A, Corner B, Corner C)> cover)
    {
        const float Edge = -0.001f, Sinks = 0.45f;      // of its thickness, where the snow is gone
        var height = GroundHeight(point) + depth * fullSnowHeight;
        foreach (var (a, b, c) in cover)
        {
            if (!TryWeights(a.Point, b.Point, c.Point, point, out var weights) || weights.X < Edge || weights.Y < Edge || weights.Z < Edge) continue;
            var thickness = Vector3.Dot(weights, new(a.Thickness, b.Thickness, c.Thickness));
            height = MathF.Max(height, Vector3.Dot(weights, new(a.Point.Y, b.Point.Y, c.Point.Y)) - (1 - depth) * Sinks * thickness);
        }
        return height;
    }
}
