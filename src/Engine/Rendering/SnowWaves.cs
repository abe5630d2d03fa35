namespace Zumel.Engine;

/// <summary>
/// The wide hills of the snow, from a picture: a pixel would take long to reckon them. Red and green are their slopes, blue their height,
/// and alpha the height of smaller ones. They repeat without a seam.
/// </summary>
internal static class SnowWaves
{
    private const int Pixels = 512;
    private const int Wide = 51;                // across the picture: WAVES in scene.frag.glsl
    private const int Small = 120;
    private const float Steepest = 1.5f;        // slope that still fits into a byte
    private const float Step = 0.001f;          // share of the picture over which a slope is measured

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var wide = new Hills(Wide, Wide);
        var small = new Hills(Small, Small);
        var pixels = new byte[4 * Pixels * Pixels];
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var at = new Vector2(i % Pixels + 0.5f, i / Pixels + 0.5f) / Pixels;
            pixels[4 * i] = (byte)(128.5f + 127 * wide.SlopeAt(at, new(Step, 0)) / Steepest);
            pixels[4 * i + 1] = (byte)(128.5f + 127 * wide.SlopeAt(at, new(0, Step)) / Steepest);
            pixels[4 * i + 2] = (byte)(0.5f + 255 * wide.HeightAt(at));
            pixels[4 * i + 3] = (byte)(0.5f + 255 * small.HeightAt(at));
        }
        return new(Pixels, Pixels) { Name = "snow waves", Repeats = true, Pixels = pixels };
    }
}
