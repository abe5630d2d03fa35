namespace Zumel.Engine;

/// <summary>
/// The small picture from which the sky takes its clouds. Blue is the height of wide soft hills, red and green are their slopes:
/// the banks that drift by. Alpha is the fine pattern inside them. It repeats without a seam.
/// </summary>
internal static class CloudGrain
{
    private const int Width = 256;
    private const int Height = 1024;
    private const float Steepest = 1.5f;        // slope of a hill that still fits into a byte
    private const float Step = 0.001f;          // share of the picture over which a slope is measured

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var banks = new Hills(20, 50);
        var wide = new Hills(23, 46, first: 7);
        var middle = new Hills(51, 102);
        var fine = new Hills(90, 280);
        var pixels = new byte[4 * Width * Height];
        for (var i = 0; i < Width * Height; i++)
        {
            var at = new Vector2((i % Width + 0.5f) / Width, (i / Width + 0.5f) / Height);
            pixels[4 * i] = Share(0.5f + banks.SlopeAt(at, new(Step, 0)) / Steepest / 2);
            pixels[4 * i + 1] = Share(0.5f + banks.SlopeAt(at, new(0, Step)) / Steepest / 2);
            pixels[4 * i + 2] = Share(banks.HeightAt(at));
            pixels[4 * i + 3] = Share(0.54f * wide.HeightAt(at) + 0.29f * middle.HeightAt(at) + 0.17f * fine.HeightAt(at));
        }
        return new(Width, Height) { Name = "cloud grain", Repeats = true, Pixels = pixels };
    }

    private static byte Share(float value) => (byte)Math.Clamp(255 * value + 0.5f, 0, 255);
}
