namespace Zumel.Winter;

/// <summary>
/// A picture of the grid for the shader of the snow. Every white pixel shares itself out among its neighbours: so an edge that
/// crosses the grid at a slant is a line, and no staircase.
/// </summary>
internal sealed class SoftMask
{
    private const int Size = PathSnowGrid.Size;
    private const int Reach = 2;                // pixels to each side

    private static readonly byte[] shares =     // they add up to 255
    [
        1, 4, 6, 4, 1,
        4, 16, 24, 16, 4,
        6, 24, 35, 24, 6,
        4, 16, 24, 16, 4,
        1, 4, 6, 4, 1,
    ];

    private readonly byte[] amounts = new byte[PathSnowGrid.Pixels];        // painted on each pixel

    public SoftMask(string name, bool isWhite)
    {
        Picture = new(Size, Size) { Name = name };
        if (!isWhite) return;
        Array.Fill(amounts, byte.MaxValue);
        Array.Fill(Picture.Pixels, byte.MaxValue);
    }

    public Texture Picture { get; }

    /// <summary>How often a pixel was painted otherwise than before.</summary>
    public int Changes { get; private set; }

    public bool IsAll(bool white, (int Left, int Near, int Right, int Far) pixels)
    {
        for (var row = pixels.Near; row <= pixels.Far; row++)
            if (amounts.AsSpan(row * Size + pixels.Left, pixels.Right - pixels.Left + 1).ContainsAnyExcept(white ? byte.MaxValue : (byte)0)) return false;
        return true;
    }

    /// <summary>Painted on a pixel, 0 to 1.</summary>
    public float ShareOf(int pixel) => (float)amounts[pixel] / byte.MaxValue;

    /// <summary>To be seen once the picture is told that it has changed.</summary>
    public void Paint(int pixel, bool white) => Paint(pixel, white ? byte.MaxValue : (byte)0);

    public void Paint(int pixel, byte amount)
    {
        var before = amounts[pixel];
        if (amount == before) return;
        amounts[pixel] = amount;
        Changes++;
        var column = pixel % Size;
        var row = pixel / Size;
        var pixels = Picture.Pixels;
        for (var z = Math.Max(0, row - Reach); z <= Math.Min(Size - 1, row + Reach); z++)
            for (var x = Math.Max(0, column - Reach); x <= Math.Min(Size - 1, column + Reach); x++)
            {
                var share = shares[(z - row + Reach) * (2 * Reach + 1) + x - column + Reach];
                ref var red = ref pixels[4 * (z * Size + x)];
                red = (byte)(red + share * amount / byte.MaxValue - share * before / byte.MaxValue);
            }
    }
}
