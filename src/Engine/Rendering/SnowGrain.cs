namespace Zumel.Engine;

/// <summary>
/// The small picture from which snow takes its surface: soft lumps with crumbs of all sizes on them. Red and green are its slopes
/// and blue its height, each round a middle grey, so that it turns smooth by itself where it is seen from afar. Alpha are the crystals
/// that may glint. It repeats without a seam.
/// </summary>
internal static class SnowGrain
{
    private const int Pixels = 256;
    private const int Crumbs = 2600;
    private const float Smallest = 1.6f;        // pixels from its middle to its edge
    private const float Largest = 7.5f;
    private const float Roundness = 0.42f;      // height of a crumb in shares of that
    private const float Steepest = 1.25f;       // slope that still fits into a byte
    private const float Highest = 8;            // pixels, likewise

    private const int CrystalRows = 64;         // one crystal at most in each square
    private const float CrystalShare = 0.02f;   // of them

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var heights = Lumps();
        Scatter(heights);
        var mean = heights.Average();
        var picture = new Texture(Pixels, Pixels, mipmaps: true) { Name = "snow grain", Repeats = true };
        for (var i = 0; i < heights.Length; i++)
        {
            var x = i % Pixels;
            var y = i / Pixels;
            picture.Pixels[4 * i] = Grey((heights[At(x + 1, y)] - heights[At(x - 1, y)]) / 2 / Steepest);
            picture.Pixels[4 * i + 1] = Grey((heights[At(x, y + 1)] - heights[At(x, y - 1)]) / 2 / Steepest);
            picture.Pixels[4 * i + 2] = Grey((heights[i] - mean) / Highest);
        }
        Strew(picture);
        return picture;
    }

    private static float[] Lumps()
    {
        var heights = new float[Pixels * Pixels];
        for (var i = 0; i < heights.Length; i++)
        {
            var at = new Vector2(i % Pixels, i / Pixels) / Pixels;
            heights[i] = 9 * Grain.Hills(at, 6, 6) + 5 * Grain.Hills(at, 13, 13) + 2.5f * Grain.Hills(at, 31, 31);
        }
        return heights;
    }

    /// <summary>Many small crumbs and few large ones, half sunk into the snow.</summary>
    private static void Scatter(float[] heights)
    {
        var dice = new Dice(8);
        var smooth = (float[])heights.Clone();
        for (var crumb = 0; crumb < Crumbs; crumb++)
        {
            var middle = new Vector2(dice.Range(0f, Pixels), dice.Range(0f, Pixels));
            var radius = Maths.Lerp(Smallest, Largest, MathF.Pow(dice.Range(0f, 1f), 5));
            for (var y = (int)(middle.Y - radius); y <= middle.Y + radius; y++)
                for (var x = (int)(middle.X - radius); x <= middle.X + radius; x++)
                {
                    var away = Vector2.DistanceSquared(new(x, y), middle) / (radius * radius);
                    if (away >= 1) continue;
                    ref var here = ref heights[At(x, y)];
                    here = MathF.Max(here, smooth[At(x, y)] + Roundness * radius * (1 - away) * (1 - away));
                }
        }
    }

    private static void Strew(Texture picture)
    {
        const int square = Pixels / CrystalRows;
        var dice = new Dice(5);
        for (var row = 0; row < CrystalRows; row++)
            for (var column = 0; column < CrystalRows; column++)
            {
                if (dice.Range(0f, 1f) > CrystalShare) continue;
                for (var i = 0; i < square * square; i++)
                {
                    var inside = new Vector2(i % square + 0.5f, i / square + 0.5f) / square;
                    var light = 1 - Maths.Smooth((Vector2.Distance(inside, new(0.5f)) - 0.2f) / 0.3f);
                    picture.Pixels[4 * At(column * square + i % square, row * square + i / square) + 3] = (byte)(255 * light);
                }
            }
    }

    private static int At(int x, int y) => (y + Pixels) % Pixels * Pixels + (x + Pixels) % Pixels;
    private static byte Grey(float value) => (byte)Math.Clamp(128 + 127 * value, 0, 255);
}
