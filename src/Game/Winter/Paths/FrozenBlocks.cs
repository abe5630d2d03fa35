namespace Zumel.Winter;

/// <summary>Water poured on a block freezes it for a while: one stands on the ground there, and slips.</summary>
internal sealed class FrozenBlocks(DaruzSnow snow)
{
    private const float WaterFliesSeconds = 0.25f;  // before it reaches the snow
    private const float SpreadSpeed = 2.5f;         // m/s from where it lands

    private readonly Dictionary<int, double> thawAt = [];       // of each frozen block
    private readonly List<(int Pixel, double At)> spreading = [];       // ice that is not seen yet
    private readonly bool[] icePixels = new bool[PathSnowGrid.Pixels];
    private readonly SoftMask iceMask = new("Frozen path blocks", isWhite: false);

    public int Count => thawAt.Count;

    public void SetUp() => snow.Grid.ShowMask("_IceMask", iceMask.Picture);

    public bool Holds(int block) => thawAt.ContainsKey(block);
    public bool Covers(int pixel) => icePixels[pixel];

    /// <summary>Only near a path line water runs and freezes.</summary>
    public bool IsFrozen(Vector3 point) =>
        Count > 0 && snow.IsPath(point) && snow.Blocks.At(point) is { } block && Holds(block) && snow.InsidePourPath(point);

    public bool CanFreezeBlock(Vector3 point) =>
        snow.IsActive && snow.Cover.IsLaid && snow.IsPath(point) && snow.InsidePourPath(point)
        && snow.Blocks.At(point) is { } block && !Holds(block) && HasSnow(block);

    // Asked in every frame in which the boy carries water.
    private bool HasSnow(int block)
    {
        foreach (var pixel in snow.Blocks.PixelsOf(block))
            if (snow.Cover.IsFull(pixel)) return true;
        return false;
    }

    public bool FreezeBlock(Vector3 point)
    {
        if (!CanFreezeBlock(point)) return false;
        var block = snow.Blocks.At(point)!.Value;
        thawAt[block] = Time.Now + snow.iceLifetime;
        foreach (var pixel in snow.Blocks.PixelsOf(block))
        {
            var center = snow.Grid.PixelCenter(pixel);
            icePixels[pixel] = snow.InsidePourPath(center);
            if (icePixels[pixel]) spreading.Add((pixel, Time.Now + WaterFliesSeconds + (center - point).Flat.Length() / SpreadSpeed));
        }
        return true;
    }

    /// <summary>The ice shows where the water has come to.</summary>
    public void SpreadIce()
    {
        var before = spreading.Count;
        for (var i = before - 1; i >= 0; i--)
        {
            var (pixel, when) = spreading[i];
            if (when > Time.Now) continue;
            if (icePixels[pixel]) iceMask.Paint(pixel, white: true);
            spreading.RemoveAt(i);
        }
        if (spreading.Count < before) iceMask.Picture.Changed();
    }

    public void ThawBlocks()
    {
        foreach (var (block, when) in thawAt)
            if (when <= Time.Now) Melt(block);
    }

    public void MeltAll()
    {
        foreach (var (block, _) in thawAt) Melt(block);
    }

    public void Melt(int block)
    {
        thawAt.Remove(block);
        foreach (var pixel in snow.Blocks.PixelsOf(block))
        {
            icePixels[pixel] = false;
            iceMask.Paint(pixel, white: false);
        }
        iceMask.Picture.Changed();
    }
}
