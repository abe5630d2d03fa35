namespace Zumel.Winter;

/// <summary>
/// The snow on the yard's paths: a grid over the yard whose path pixels belong to blocks. A block is full or cleared;
/// the shovel clears it, water freezes it, and in time it snows over again.
/// </summary>
public partial class DaruzSnow : Component
{
    public const int MaskSize = 512;            // pixels along each side of the grid
    private const int Pixels = MaskSize * MaskSize;
    private const float MaskRim = 2;            // m of grid around the yard
    private const float RecoveryInterval = 1;   // s between two looks at what grows back

    public Rect yard;                           // x and z: where paths may lie
    public List<MeshVisual> snowTiles = [];
    public Texture? pathMask, initialDepth;     // MaskSize pixels each way, others are ignored; red counts
    public float snowRestoreDelay = 180, snowRestoreDuration = 600;     // s, together the time a cleared block stays so
    public float blockSize = 2.4f, minimumBlockWidth = 1.6f;            // m
    public float fullSnowHeight = 0.245f;       // m above the terrain

    /// <summary>A stroke has cleared a block: the snow, the block, its middle, and who did it.</summary>
    public Signal<(DaruzSnow Source, int Block, Vector3 Point, Controller? Player)> ShovelBlockCleared { get; } = new();

    /// <summary>How much of the paths is cleared, 0 to 1.</summary>
    public float ClearedPathFraction { get; private set; }

    private Rect maskBounds;
    private Vector4 cellarEntrance;             // x and z of its middle, then of its half size
    private Terrain? terrain;
    private TerrainShape? ground;
    private Texture? mask;
    private byte[]? pathPixels;                 // 128 and more: path
    private byte[]? coverage;                   // 255 full, 0 cleared
    private byte[]? restoredCoverage;
    private float[]? preciseDepth;
    private double[] lastCleared = [];
    private readonly HashSet<int> recovering = [];
    private readonly List<int> recovered = [];
    private double lastRecovery, nextRecovery;

    protected override void FirstFrame()
    {
        terrain = TerrainSurface.Find(new(yard.Center.X, 0, yard.Center.Y), null) ?? (Terrain.All.Count > 0 ? Terrain.All[0] : null);
        if (!terrain.Alive)
        {
            IsEnabled = false;
            return;
        }
        PreparePuff();
        ground = terrain.Get<TerrainShape>();
        maskBounds = new(yard.X - MaskRim, yard.Y - MaskRim, yard.Width + 2 * MaskRim, yard.Height + 2 * MaskRim);

        LoadCover();
        foreach (var tile in snowTiles)
            if (tile.Materials.Length > 0 && tile.Materials[0].Values.Has(CellarEntranceId)) cellarEntrance = tile.Materials[0].Values.Get(CellarEntranceId);
        BuildPathBlocks();
        BuildVisibleSurface();
        NormalizeBinarySnowBlocks();
        restoredCoverage = [.. coverage!];
        (lastRecovery, nextRecovery) = (Time.Now, Time.Now + RecoveryInterval);

        mask = new(MaskSize, MaskSize) { Name = "Daruz snow depth", IsSmooth = false };
        UploadMask();
        MakeIce();
        ShowMasks();
        BindCamera();
    }

    private void LoadCover()
    {
        pathPixels = RedOf(pathMask);
        coverage = RedOf(initialDepth);
        if (coverage == null) Array.Fill(coverage = new byte[Pixels], (byte)255);
        (preciseDepth, lastCleared) = (new float[Pixels], new double[Pixels]);
        for (var pixel = 0; pixel < Pixels; pixel++) (preciseDepth[pixel], lastCleared[pixel]) = (coverage[pixel] / 255f, Time.Now);
    }

    private static byte[]? RedOf(Texture? picture)
    {
        if (picture is not { Width: MaskSize, Height: MaskSize }) return null;
        var red = new byte[Pixels];
        for (var pixel = 0; pixel < Pixels; pixel++) red[pixel] = picture.Pixels[4 * pixel];
        return red;
    }

    protected override void Frame()
    {
        ThawBlocks();
        if (Time.Scale > 0 && Time.Now >= nextRecovery && coverage != null)
        {
            AdvanceRecovery(Time.Now, (float)(Time.Now - lastRecovery));
            (lastRecovery, nextRecovery) = (Time.Now, Time.Now + RecoveryInterval);
        }
        if (coverage != null) UpdateShovel();
    }

    protected override void LateFrame()
    {
        if (coverage != null) LetItSnow();
    }

    protected override void Destroyed()
    {
        if (ownsVisual) shovelVisual.IfAlive?.Destroy();
        mobileButton.IfAlive?.Object.Destroy();
    }

    // The grid: row by row along z, in each row along x.

    public int PixelIndex(Vector3 point)
    {
        var column = Math.Clamp((int)MathF.Floor((point.X - maskBounds.X) / maskBounds.Width * MaskSize), 0, MaskSize - 1);
        var row = Math.Clamp((int)MathF.Floor((point.Z - maskBounds.Y) / maskBounds.Height * MaskSize), 0, MaskSize - 1);
        return row * MaskSize + column;
    }

    private Vector2 PixelSize => new(maskBounds.Width / MaskSize, maskBounds.Height / MaskSize);

    private Vector3 PixelCenter(int pixel) =>
        new(maskBounds.X + (pixel % MaskSize + 0.5f) * maskBounds.Width / MaskSize, 0, maskBounds.Y + (pixel / MaskSize + 0.5f) * maskBounds.Height / MaskSize);

    /// <summary>The pixels that a stretch along x and z touches.</summary>
    private (int Left, int Near, int Right, int Far) PixelsOver(float left, float near, float right, float far)
    {
        var size = PixelSize;
        int At(float x, float edge, float step) => Math.Clamp((int)MathF.Floor((x - edge) / step), 0, MaskSize - 1);
        return (At(left, maskBounds.X, size.X), At(near, maskBounds.Y, size.Y), At(right, maskBounds.X, size.X), At(far, maskBounds.Y, size.Y));
    }

    private bool InYard(Vector3 point) =>
        point.X >= yard.X && point.Z >= yard.Y && point.X < yard.X + yard.Width && point.Z < yard.Y + yard.Height;

    private bool InCellarEntrance(Vector3 point) =>
        MathF.Abs(point.X - cellarEntrance.X) < cellarEntrance.Z && MathF.Abs(point.Z - cellarEntrance.Y) < cellarEntrance.W;

    private bool IsPathPixel(int pixel) => pathPixels == null || pathPixels[pixel] >= 128;

    private float GroundHeight(Vector3 point, float fallback = 0) => TerrainSurface.Height(point, terrain, fallback);

    // What everybody asks.

    public bool IsPath(Vector3 world) => InYard(world) && !InCellarEntrance(world) && IsPathPixel(PixelIndex(world));

    public bool HasSnowBlockAt(Vector3 world)
    {
        if (coverage == null || !IsPath(world)) return false;
        var pixel = PixelIndex(world);
        return pathBlockIds[pixel] >= 0 && coverage[pixel] == 255 && IsVisibleSnowPixel(pixel);
    }

    /// <summary>0 cleared, 1 full.</summary>
    public float SampleSnowDepth(Vector3 world) => preciseDepth == null || !HasSnowBlockAt(world) || IsFrozen(world) ? 0 : preciseDepth[PixelIndex(world)];

    public float SnowSurfaceHeight(Vector3 world) => GroundHeight(world, world.Y) + fullSnowHeight * SampleSnowDepth(world);

    /// <summary>The height of the snow that is seen there.</summary>
    public bool TrySnowTop(Vector3 world, out float height)
    {
        height = 0;
        if (visibleSnowSurfaceY == null || !HasSnowBlockAt(world) || IsFrozen(world)) return false;
        height = visibleSnowSurfaceY[PixelIndex(world)];
        return float.IsFinite(height);
    }

    // Clearing and growing back.

    /// <summary>Clears the whole block under a point. Only <see cref="DynamicSnowSystem.SnowStampMode.Remove"/> does anything here.</summary>
    public bool Stamp(Vector3 world, float radius, DynamicSnowSystem.SnowStampMode mode)
    {
        if (mask == null || radius <= 0 || mode != DynamicSnowSystem.SnowStampMode.Remove || !HasSnowBlockAt(world)) return false;
        var key = pathBlockIds[PixelIndex(world)];
        if (!pathBlocks.TryGetValue(key, out var block)) return false;

        thawAt.Remove(key);
        var (wasFrozen, changed) = (frozenBlocks.Remove(key), false);
        foreach (var pixel in block)
        {
            // Of ice only what is frozen breaks out.
            if (wasFrozen && !icePixels[pixel]) continue;
            icePixels[pixel] = false;
            changed |= Clear(pixel);
        }
        if (pathPixels != null)
            foreach (var pixel in block) changed |= ClearRim(pixel);
        if (wasFrozen) UploadIce();
        if (changed) UploadMask();
        return changed;
    }

    private bool Clear(int pixel)
    {
        var wasCovered = coverage![pixel] != 0;
        (coverage[pixel], preciseDepth![pixel], lastCleared[pixel]) = (0, 0, Time.Now);
        recovering.Add(pixel);
        return wasCovered;
    }

    /// <summary>The snow beside the path, one pixel wide.</summary>
    private bool ClearRim(int pixel)
    {
        var (column, row, changed) = (pixel % MaskSize, pixel / MaskSize, false);
        for (var z = Math.Max(0, row - 1); z <= Math.Min(MaskSize - 1, row + 1); z++)
            for (var x = Math.Max(0, column - 1); x <= Math.Min(MaskSize - 1, column + 1); x++)
            {
                var next = z * MaskSize + x;
                if (IsPathPixel(next)) continue;
                var center = PixelCenter(next);
                if (InYard(center) && !InCellarEntrance(center)) changed |= Clear(next);
            }
        return changed;
    }

    private void AdvanceRecovery(double now, float seconds)
    {
        if (preciseDepth == null || seconds <= 0 || recovering.Count == 0) return;
        recovered.Clear();
        var time = MathF.Max(snowRestoreDelay, 0) + MathF.Max(snowRestoreDuration, 1);
        foreach (var pixel in recovering)
            if (now - lastCleared[pixel] >= time) recovered.Add(pixel);
        foreach (var pixel in recovered)
        {
            recovering.Remove(pixel);
            (coverage![pixel], preciseDepth[pixel]) = (255, 1);
        }
        if (recovered.Count > 0) UploadMask();
    }

    public bool CanRestoreAllSnow => mask != null && preciseDepth != null;

    /// <summary>As on the first day.</summary>
    public void RestoreAllSnow()
    {
        if (!CanRestoreAllSnow || restoredCoverage == null)
        {
            Log.Warn("Restore all snow is available after the snow system starts in Play Mode.", this);
            return;
        }
        restoredCoverage.CopyTo(coverage!, 0);
        for (var pixel = 0; pixel < Pixels; pixel++) (preciseDepth![pixel], lastCleared[pixel]) = (coverage![pixel] / 255f, Time.Now);
        recovering.Clear();
        recovered.Clear();
        QueueClearedBlocks();
        MeltAll();
        StopStroke();
        (swingUntil, contactUntil, nextStroke) = (0, 0, Time.Now + 0.1);
        (lastRecovery, nextRecovery) = (Time.Now, Time.Now + RecoveryInterval);
        blockFracture.IfAlive?.ClearFragments();
        shovelPuff.IfAlive?.Stop(clear: true);
        UploadMask();
    }

    private void UploadMask()
    {
        var (cleared, count) = (0f, 0);
        foreach (var block in pathBlocks.Values)
        {
            foreach (var pixel in block) cleared += 1 - Math.Clamp(preciseDepth![pixel], 0, 1);
            count += block.Count;
        }
        ClearedPathFraction = count == 0 ? 0 : Math.Clamp(cleared / count, 0, 1);
        Paint(mask!, pixel => coverage![pixel], alpha: 255);
    }

    private static void Paint(Texture picture, Func<int, byte> value, byte alpha)
    {
        for (var pixel = 0; pixel < Pixels; pixel++)
        {
            var shade = value(pixel);
            picture.Pixels.AsSpan(4 * pixel, 3).Fill(shade);
            picture.Pixels[4 * pixel + 3] = Math.Max(alpha, shade);
        }
        picture.Changed();
    }

    private void ShowMasks()
    {
        foreach (var tile in snowTiles)
        {
            tile.Own.Set("_ClearMask", mask);
            tile.Own.Set("_IceMask", iceMask);
            if (pathMask != null) tile.Own.Set("_PathMask", pathMask);
        }
    }
}
