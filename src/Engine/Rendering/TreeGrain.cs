namespace Zumel.Engine;

/// <summary>
/// The small picture from which trees take their surface. It repeats without a seam. Red is sprigs of needles, green the bark of a birch
/// and blue that of other trees, each round a middle grey.
/// </summary>
internal static class TreeGrain
{
    private const int Pixels = 256;
    private const int Sprigs = 76;
    private const int PairsEach = 13;           // of needles
    private const float GoldenShare = 0.618f;   // spreads sprigs evenly
    private const int Pores = 46;

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var picture = new Texture(Pixels, Pixels, mipmaps: true) { Name = "tree grain", Repeats = true, BlendsLevels = false };
        float[][] patterns = [Needles(), BirchBark(), RoughBark()];
        for (var channel = 0; channel < patterns.Length; channel++) Grain.Fill(picture, channel, patterns[channel]);
        return picture;
    }

    /// <summary>Sprigs hang down over each other: the lowest lie in the dark.</summary>
    private static float[] Needles()
    {
        var heights = new float[Pixels * Pixels];
        Array.Fill(heights, 0.12f);
        var dice = new Dice(3);
        for (var sprig = 0; sprig < Sprigs; sprig++)
        {
            var root = new Vector2(sprig * GoldenShare % 1, dice.Range(0f, 1f)) * Pixels;
            var lean = dice.Range(-0.3f, 0.3f);
            var twig = Way(lean) * dice.Range(60f, 100f);
            var light = 0.3f + 0.7f * sprig / Sprigs;
            for (var pair = 0; pair < PairsEach; pair++)
                for (var side = -1; side <= 1; side += 2)
                {
                    var along = (float)pair / PairsEach;
                    var way = Way(lean + side * (0.75f - 0.4f * along) * dice.Range(0.8f, 1.15f));
                    var length = dice.Range(26f, 36f) * (1 - 0.45f * along);
                    var tone = light * dice.Range(0.75f, 1.1f);
                    for (var far = 0; far < length; far++)
                        Dab(heights, root + twig * along + way * far, 2.1f * (1 - 0.75f * far / length), tone * (0.55f + 0.45f * far / length));
                }
        }
        return heights;
    }

    /// <summary>White paper in thin layers, with short dark pores that run round the trunk.</summary>
    private static float[] BirchBark()
    {
        var heights = new float[Pixels * Pixels];
        for (var i = 0; i < heights.Length; i++)
        {
            var at = new Vector2(i % Pixels, i / Pixels) / Pixels;
            heights[i] = 0.62f + 0.1f * Grain.Hills(at, 5, 60) + 0.08f * Grain.Hills(at, 9, 118) + 0.12f * Grain.Hills(at, 3, 5);
        }
        var dice = new Dice(5);
        for (var pore = 0; pore < Pores; pore++)
        {
            var middle = new Vector2(pore * GoldenShare % 1, dice.Range(0f, 1f)) * Pixels;
            var isLong = pore % 4 == 0;
            var half = isLong ? dice.Range(18f, 36f) : dice.Range(3f, 14f);
            var thick = isLong ? dice.Range(1.4f, 2.6f) : dice.Range(0.9f, 1.9f);
            var dark = dice.Range(0.05f, 0.3f);
            for (var aside = -half; aside <= half; aside++)
            {
                var share = aside / half;
                var uneven = dice.Range(0.75f, 1.15f);
                Dab(heights, middle + new Vector2(aside, 0.9f * MathF.Sin(0.09f * aside + pore)), thick * (1.05f - share * share) * uneven, dark);
            }
        }
        return heights;
    }

    /// <summary>Long plates with dark cracks between them.</summary>
    private static float[] RoughBark()
    {
        var heights = new float[Pixels * Pixels];
        for (var i = 0; i < heights.Length; i++)
        {
            var at = new Vector2(i % Pixels, i / Pixels) / Pixels;
            var plate = MathF.Abs(2 * Grain.Hills(at, 13, 5) - 1);
            heights[i] = 0.3f + 0.45f * MathF.Min(1, plate * 3) + 0.25f * Grain.Hills(at, 60, 24);
        }
        return heights;
    }

    private static Vector2 Way(float lean) => new(MathF.Sin(lean), MathF.Cos(lean));

    /// <summary>Paints a soft-edged dot.</summary>
    private static void Dab(float[] heights, Vector2 at, float radius, float height)
    {
        for (var y = (int)MathF.Floor(at.Y - radius); y <= at.Y + radius + 1; y++)
            for (var x = (int)MathF.Floor(at.X - radius); x <= at.X + radius + 1; x++)
            {
                var cover = Math.Clamp(radius + 0.5f - Vector2.Distance(new(x, y), at), 0, 1);
                ref var here = ref heights[(y + Pixels) % Pixels * Pixels + (x + Pixels) % Pixels];
                here += (height - here) * cover;
            }
    }
}
