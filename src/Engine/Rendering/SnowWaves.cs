namespace Zumel.Engine;

/// <summary>
/// The wide hills of the snow, from a picture: a pixel would take long to reckon them. Red and green are their slopes, blue their height,
/// and alpha the height of smaller ones. They are those of `noise` in frame.glsl, and repeat without a seam.
/// </summary>
internal static class SnowWaves
{
    private const int Pixels = 512;
    private const int Wide = 51;                // across the picture: WAVES in scene.frag.glsl
    private const int Small = 120;
    private const float Steepest = 1.5f;

    private static readonly Lazy<Texture> picture = new(Draw);

    public static Texture Picture => picture.Value;

    /// <summary>Lets another core draw it before it is needed.</summary>
    public static void DrawAhead() => Task.Run(() => picture.Value);

    private static Texture Draw()
    {
        var picture = new Texture(Pixels, Pixels) { Name = "snow waves", Repeats = true };
        var wide = Corners(Wide);
        var small = Corners(Small);
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var at = new Vector2(i % Pixels + 0.5f, i / Pixels + 0.5f) / Pixels;
            var hill = Hill(wide, Wide, at);
            picture.Pixels[4 * i] = (byte)(128.5f + 127 * hill.X / Steepest);
            picture.Pixels[4 * i + 1] = (byte)(128.5f + 127 * hill.Y / Steepest);
            picture.Pixels[4 * i + 2] = (byte)(0.5f + 255 * hill.Z);
            picture.Pixels[4 * i + 3] = (byte)(0.5f + 255 * Hill(small, Small, at).Z);
        }
        return picture;
    }

    /// <summary>How high the ground is at the corners of a grid, the yard's middle at the first.</summary>
    private static float[] Corners(int across)
    {
        var heights = new float[across * across];
        for (var i = 0; i < heights.Length; i++) heights[i] = Chance(FromMiddle(i % across), FromMiddle(i / across));
        return heights;

        int FromMiddle(int place) => place > across / 2 ? place - across : place;
    }

    /// <summary>`hash` in frame.glsl.</summary>
    private static float Chance(float x, float y)
    {
        var a = Fraction(x * 0.1031f);
        var b = Fraction(y * 0.1031f);
        var more = a * (b + 33.33f) + b * (a + 33.33f) + a * (a + 33.33f);
        return Fraction((a + b + 2 * more) * (a + more));
    }

    private static float Fraction(float x) => x - MathF.Floor(x);

    /// <summary>Its slopes and its height.</summary>
    private static Vector3 Hill(float[] corners, int across, Vector2 at)
    {
        var place = at * across;
        var x = (int)place.X;
        var y = (int)place.Y;
        var f = place - new Vector2(x, y);
        var u = f * f * (new Vector2(3) - 2 * f);
        var here = Corner(0, 0);
        var right = Corner(1, 0) - here;
        var up = Corner(0, 1) - here;
        var both = Corner(1, 1) - here - right - up;
        var slope = 6 * f * (Vector2.One - f) * new Vector2(right + both * u.Y, up + both * u.X);
        return new(slope, here + right * u.X + up * u.Y + both * u.X * u.Y);

        float Corner(int aside, int above) => corners[(y + above) % across * across + (x + aside) % across];
    }
}
