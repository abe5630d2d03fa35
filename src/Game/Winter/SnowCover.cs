namespace Zumel.Winter;

/// <summary>Where snow lies on the grid: full or cleared. What is cleared snows over again in time.</summary>
internal sealed class SnowCover(DaruzSnow snow)
{
    private const float RecoveryInterval = 1;   // s between two looks at what grows back

    private byte[] coverage = [], firstCoverage = [];           // 255 full, 0 cleared
    private double[] lastCleared = [];
    private readonly HashSet<int> recovering = [];
    private readonly List<int> recovered = [];
    private double nextRecovery;
    private Texture mask = null!;

    public bool IsLaid { get; private set; }

    /// <summary>How much of the paths is cleared, 0 to 1.</summary>
    public float ClearedFraction { get; private set; }

    public void SetUp()
    {
        coverage = PathSnowGrid.RedOf(snow.initialDepth) ?? [.. Enumerable.Repeat((byte)255, PathSnowGrid.Pixels)];
        lastCleared = new double[PathSnowGrid.Pixels];
        foreach (var block in snow.Blocks.All) FillOrClear(block);
        firstCoverage = [.. coverage];
        mask = snow.Grid.AddMask("_ClearMask", "Daruz snow depth");
        IsLaid = true;
        Restore();
    }

    /// <summary>Every block begins either full or cleared.</summary>
    private void FillOrClear(SnowBlock block)
    {
        var (seen, depth) = (0, 0f);
        foreach (var pixel in block.Pixels)
            if (snow.Visible.IsSeen(pixel)) (seen, depth) = (seen + 1, depth + DepthOf(pixel));
        var isFull = seen > 0 && depth / seen >= 0.5f;
        foreach (var pixel in block.Pixels) coverage[pixel] = isFull ? (byte)255 : (byte)0;
    }

    /// <summary>As on the first day.</summary>
    public void Restore()
    {
        firstCoverage.CopyTo(coverage, 0);
        Array.Fill(lastCleared, Time.Now);
        recovering.Clear();
        // It snows on every cleared block where snow can be seen at all.
        foreach (var block in snow.Blocks.All)
            if (block.Pixels.Exists(snow.Visible.IsSeen)) LetRecover(block);
        nextRecovery = Time.Now + RecoveryInterval;
        Upload();
    }

    /// <summary>0 cleared, 1 full.</summary>
    private float DepthOf(int pixel) => coverage[pixel] / 255f;

    /// <summary>Full, and to be seen.</summary>
    public bool IsFull(int pixel) => coverage[pixel] == 255 && snow.Visible.IsSeen(pixel);

    public bool IsFullAt(Vector3 point)
    {
        if (!IsLaid || !snow.Grid.IsPath(point)) return false;
        var pixel = snow.Grid.PixelIndex(point);
        return snow.Blocks.Of(pixel) != null && IsFull(pixel);
    }

    /// <summary>Clears a block and the snow beside it. Of ice only what is frozen breaks out.</summary>
    public bool Clear(SnowBlock block)
    {
        var (isFrozen, changed) = (snow.Ice.Holds(block), false);
        foreach (var pixel in block.Pixels)
            if (!isFrozen || snow.Ice.Covers(pixel)) changed |= Clear(pixel);
        foreach (var pixel in block.Pixels) changed |= ClearRim(pixel);
        if (isFrozen) snow.Ice.Melt(block);
        if (changed) Upload();
        return changed;
    }

    private bool Clear(int pixel)
    {
        var wasCovered = coverage[pixel] != 0;
        (coverage[pixel], lastCleared[pixel]) = (0, Time.Now);
        recovering.Add(pixel);
        return wasCovered;
    }

    /// <summary>The snow beside the path, one pixel wide.</summary>
    private bool ClearRim(int pixel)
    {
        const int Last = PathSnowGrid.Size - 1;
        var (column, row, changed) = (pixel % PathSnowGrid.Size, pixel / PathSnowGrid.Size, false);
        for (var z = Math.Max(0, row - 1); z <= Math.Min(Last, row + 1); z++)
            for (var x = Math.Max(0, column - 1); x <= Math.Min(Last, column + 1); x++)
            {
                var next = z * PathSnowGrid.Size + x;
                if (!snow.Grid.IsPathPixel(next) && snow.Grid.IsOpenYard(snow.Grid.PixelCenter(next))) changed |= Clear(next);
            }
        return changed;
    }

    public void LetRecover(SnowBlock block)
    {
        foreach (var pixel in block.Pixels)
            if (coverage[pixel] == 0) recovering.Add(pixel);
    }

    public void StopRecovering(int pixel) => recovering.Remove(pixel);

    public void Recover()
    {
        if (Time.Scale <= 0 || Time.Now < nextRecovery) return;
        nextRecovery = Time.Now + RecoveryInterval;
        recovered.Clear();
        var time = MathF.Max(snow.snowRestoreDelay, 0) + MathF.Max(snow.snowRestoreDuration, 1);
        foreach (var pixel in recovering)
            if (Time.Now - lastCleared[pixel] >= time) recovered.Add(pixel);
        if (recovered.Count == 0) return;
        foreach (var pixel in recovered)
        {
            recovering.Remove(pixel);
            coverage[pixel] = 255;
        }
        Upload();
    }

    private void Upload()
    {
        var (cleared, count) = (0f, 0);
        foreach (var block in snow.Blocks.All)
        {
            foreach (var pixel in block.Pixels) cleared += 1 - DepthOf(pixel);
            count += block.Pixels.Count;
        }
        ClearedFraction = count == 0 ? 0 : cleared / count;
        PathSnowGrid.Paint(mask, pixel => coverage[pixel], alpha: 255);
    }
}
