namespace Zumel.Winter;

/// <summary>Water poured on a block freezes it for a while: one stands on the ground there, and slips.</summary>
internal sealed class FrozenBlocks(DaruzSnow snow)
{
    private readonly Dictionary<SnowBlock, double> thawAt = [];
    private bool[] icePixels = [];
    private Texture mask = null!;

    public int Count => thawAt.Count;

    public void SetUp()
    {
        icePixels = new bool[PathSnowGrid.Pixels];
        mask = snow.Grid.AddMask("_IceMask", "Frozen path blocks");
        Upload();
    }

    public bool Holds(SnowBlock block) => thawAt.ContainsKey(block);
    public bool Covers(int pixel) => icePixels[pixel];

    /// <summary>Only near a path line water runs and freezes.</summary>
    public bool IsAt(Vector3 point) =>
        thawAt.Count > 0 && snow.Grid.IsPath(point) && snow.Blocks.At(point) is { } block && Holds(block) && snow.InsidePourPath(point);

    public bool CanFreeze(Vector3 point) =>
        snow.IsActive && snow.Cover.IsLaid && snow.Grid.IsPath(point) && snow.InsidePourPath(point)
        && snow.Blocks.At(point) is { } block && !Holds(block) && block.Pixels.Exists(snow.Cover.IsFull);

    public bool Freeze(Vector3 point)
    {
        if (!CanFreeze(point)) return false;
        var block = snow.Blocks.At(point)!;
        thawAt[block] = Time.Now + snow.iceLifetime;
        foreach (var pixel in block.Pixels)
        {
            if (!snow.InsidePourPath(snow.Grid.PixelCenter(pixel))) continue;
            icePixels[pixel] = true;
            snow.Cover.StopRecovering(pixel);
        }
        Upload();
        return true;
    }

    /// <summary>One block a frame: each changes the whole mask.</summary>
    public void Thaw()
    {
        foreach (var (block, when) in thawAt)
        {
            if (when > Time.Now) continue;
            Melt(block);
            return;
        }
    }

    /// <summary>It snows again on what had been cleared before it froze.</summary>
    public void Melt(SnowBlock block)
    {
        thawAt.Remove(block);
        foreach (var pixel in block.Pixels) icePixels[pixel] = false;
        snow.Cover.LetRecover(block);
        Upload();
    }

    public void MeltAll()
    {
        thawAt.Clear();
        Array.Clear(icePixels);
        Upload();
    }

    private void Upload() => PathSnowGrid.Paint(mask, pixel => icePixels[pixel] ? (byte)255 : (byte)0, alpha: 0);
}
