namespace Zumel.Engine;

/// <summary>
/// The small picture from which all models take their grain; grain.glsl lays it on. It repeats without a seam, and each channel is
/// one pattern round a middle grey: wood, weave, knit and mottle. Fibres run upwards.
/// </summary>
internal static class Grain
{
    private const int Pixels = 256;
    private const int YearRings = 11;           // across the picture, as are the next three
    private const int Threads = 32;
    private const int Stitches = 16;
    private const int StitchRows = 20;

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var picture = new Texture(Pixels, Pixels, mipmaps: true) { Name = "grain", Repeats = true, BlendsLevels = false };
        Span<Func<Vector2, float>> patterns = [Wood, Weave, Knit, Mottle];
        var values = new float[Pixels * Pixels];
        for (var channel = 0; channel < patterns.Length; channel++)
        {
            for (var i = 0; i < values.Length; i++) values[i] = patterns[channel](new Vector2(i % Pixels + 0.5f, i / Pixels + 0.5f) / Pixels);
            Fill(picture, channel, values);
        }
        return picture;
    }

    /// <summary>Round a middle grey: from afar only the mean is seen, and that must not change the colour.</summary>
    public static void Fill(Texture picture, int channel, float[] values)
    {
        var mean = values.Average();
        for (var i = 0; i < values.Length; i++) picture.Pixels[4 * i + channel] = (byte)Math.Clamp(128 + 255 * (values[i] - mean), 0, 255);
    }

    /// <summary>Years that darken slowly and end sharply, wavy, and bent round a knot.</summary>
    private static float Wood(Vector2 at)
    {
        var toKnot = ((at - new Vector2(0.5f)) * new Vector2(9, 20)).LengthSquared();
        var year = at.X * YearRings + 2.4f * Hills(at, 3, 2) + 0.5f * Hills(at, 7, 6) + 2.2f * MathF.Exp(-toKnot / 1.6f);
        var season = year - MathF.Floor(year);
        var late = season * season * Maths.Smooth((1 - season) / 0.16f);
        var fibres = 0.2f * Hills(at, 100, 7) + 0.18f * Hills(at, 9, 2);
        return fibres - late * (0.3f + 0.5f * Hills(at, 5, 3)) - 0.5f * MathF.Exp(-toKnot * 9);
    }

    /// <summary>Each thread over one and under the next, and none quite as light as its neighbour.</summary>
    private static float Weave(Vector2 at)
    {
        var across = MathF.Sin(at.X * Threads * MathF.PI);
        var along = MathF.Sin(at.Y * Threads * MathF.PI);
        var isWarp = across * along > 0;
        var round = MathF.Abs(isWarp ? across : along) * (0.55f + 0.45f * MathF.Abs(isWarp ? along : across));
        return 0.5f * round + 0.36f * (isWarp ? Hills(at, Threads, 4) : Hills(at, 4, Threads));
    }

    /// <summary>Each stitch is a V of two plump loops.</summary>
    private static float Knit(Vector2 at)
    {
        var aside = MathF.Abs(at.X * Stitches % 1 - 0.5f) * 2;
        var row = at.Y * StitchRows - aside * 0.8f;
        var loop = MathF.Sqrt(MathF.Sin(aside * MathF.PI)) * (0.4f + 0.6f * MathF.Abs(MathF.Sin(row * MathF.PI)));
        return 0.75f * loop + 0.2f * Hills(at, 12, 16);
    }

    private static float Mottle(Vector2 at) => 0.25f * Hills(at, 6, 6) + 0.3f * Hills(at, 17, 17) + 0.4f * Hills(at, 47, 47) + 0.4f * Hills(at, 110, 110);

    /// <summary>Noise from 0 to 1 with so many hills across and along the picture.</summary>
    public static float Hills(Vector2 at, int across, int along)
    {
        var x = (int)(at.X * across);
        var y = (int)(at.Y * along);
        var right = Maths.Smooth(at.X * across - x);
        var up = Maths.Smooth(at.Y * along - y);
        return float.Lerp(float.Lerp(Height(x, y), Height(x + 1, y), right), float.Lerp(Height(x, y + 1), Height(x + 1, y + 1), right), up);

        float Height(int column, int row)
        {
            var mixed = (uint)(column % across + 131 * (row % along) + 7919 * across) * 2654435761;       // large primes scatter neighbours
            mixed = (mixed ^ mixed >> 15) * 2246822519;
            return (mixed ^ mixed >> 13) / (float)uint.MaxValue;
        }
    }
}
