namespace Zumel.Winter;

/// <summary>Water poured on a block freezes it for a while: one stands on the ground there, and slips.</summary>
internal sealed class FrozenBlocks(DaruzSnow snow)
{
    private const float FallSeconds = 0.2f;     // until the water has come down
    private const float SpreadSeconds = 0.7f;   // from then on, in which the ice is seen to grow
    private const float MeltSeconds = 2;        // the last ones, in which it is seen to shrink

    private readonly record struct Ice(Vector3 PouredAt, float Radius, double Since, double ThawAt);

    private readonly Dictionary<int, Ice> blocks = [];
    private readonly bool[] icePixels = new bool[PathSnowGrid.Pixels];
    private readonly SoftMask iceMask = new("Frozen path blocks", isWhite: false);

    public int Count => blocks.Count;
    public int Changes => iceMask.Changes;
    public bool IsNone((int Left, int Near, int Right, int Far) pixels) => iceMask.IsAll(white: false, pixels);

    public void SetUp() => snow.Grid.ShowMask("_IceMask", iceMask.Picture);

    public bool Holds(int block) => blocks.ContainsKey(block);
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
        var radius = 0f;
        foreach (var pixel in snow.Blocks.PixelsOf(block))
        {
            icePixels[pixel] = snow.InsidePourPath(snow.Grid.PixelCenter(pixel));
            radius = MathF.Max(radius, AwayFrom(point, pixel));
        }
        blocks[block] = new(point, radius, Time.Now, Time.Now + snow.iceLifetime);
        return true;
    }

    public void ThawBlocks()
    {
        foreach (var (block, ice) in blocks)
        {
            var left = (float)(ice.ThawAt - Time.Now);
            var grown = (Time.Since(ice.Since) - FallSeconds) / SpreadSeconds;
            var isGrowing = grown < 1 + 2 * Time.Delta / SpreadSeconds;     // and once or twice when all of it is there
            if (left <= 0) Melt(block);
            else if (left < MeltSeconds) Show(block, ice, left / MeltSeconds);
            else if (isGrowing) Show(block, ice, grown);
        }
    }

    /// <summary>Only for the eye: one slips from the moment when it is poured until all of it has gone.</summary>
    private void Show(int block, Ice ice, float share)
    {
        foreach (var pixel in snow.Blocks.PixelsOf(block))
            iceMask.Paint(pixel, icePixels[pixel] && AwayFrom(ice.PouredAt, pixel) <= share * ice.Radius);
        iceMask.Picture.Changed();
    }

    private float AwayFrom(Vector3 point, int pixel) => (snow.Grid.PixelCenter(pixel) - point).Flat.Length();

    public void MeltAll()
    {
        foreach (var (block, _) in blocks) Melt(block);
    }

    public void Melt(int block)
    {
        blocks.Remove(block);
        foreach (var pixel in snow.Blocks.PixelsOf(block))
        {
            icePixels[pixel] = false;
            iceMask.Paint(pixel, false);
        }
        iceMask.Picture.Changed();
    }
}
