namespace Zumel.Winter;

/// <summary>
/// Most of the paths is whole snow, and a short shader draws it. Only tiles of which something was cleared or iced take the long one.
/// Each holds both materials, so that both are ready before the game begins, and shows the first.
/// </summary>
internal sealed class TileLook(DaruzSnow snow)
{
    public const string Whole = "untouched_path";
    public const string Worked = "snow_path";

    private const float Reach = 1;              // m: so far a change can be seen beyond its pixels

    private int shown = -1;

    public void Tick()
    {
        var changes = snow.Cover.Changes + snow.Ice.Changes;
        if (changes == shown) return;
        shown = changes;
        foreach (var tile in snow.snowTiles)
            if (tile.Materials is [var first, var second] && IsWorked(tile) != (first.Shader == Worked)) tile.Materials = [second, first];
    }

    private bool IsWorked(MeshVisual tile)
    {
        var low = tile.Bounds.Min;
        var high = tile.Bounds.Max;
        var pixels = snow.Grid.PixelsOver(low.X - Reach, low.Z - Reach, high.X + Reach, high.Z + Reach);
        return !snow.Cover.IsWhole(pixels) || !snow.Ice.IsNone(pixels);
    }
}
