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

    /// <summary>The function `noise` of frame.glsl, but so many hills across and along the picture.</summary>
    private sealed class Hills
    {
        private readonly int across;
        private readonly int along;
        private readonly float[] heights;

        public Hills(int across, int along, int first = 0)
        {
            this.across = across;
            this.along = along;
            heights = new float[across * along];
            for (var i = 0; i < heights.Length; i++)
                heights[i] = Hash(first + FromMiddle(i % across, across), first + FromMiddle(i / across, along));
        }

        public float HeightAt(Vector2 at)
        {
            var x = (at.X + 1) * across;
            var y = (at.Y + 1) * along;
            var column = (int)x;
            var row = (int)y;
            var right = Maths.Smooth(x - column);
            var up = Maths.Smooth(y - row);
            return float.Lerp(float.Lerp(Corner(column, row), Corner(column + 1, row), right),
                float.Lerp(Corner(column, row + 1), Corner(column + 1, row + 1), right), up);
        }

        public float SlopeAt(Vector2 at, Vector2 step) => (HeightAt(at + step) - HeightAt(at - step)) / Vector2.Dot(2 * step, new(across, along));

        private float Corner(int column, int row) => heights[row % along * across + column % across];

        /// <summary>The second half of the picture lies before the first.</summary>
        private static int FromMiddle(int index, int count) => index < (count + 1) / 2 ? index : index - count;

        private static float Hash(int x, int y)
        {
            var mixed = new Vector3(Fraction(x * 0.1031f), Fraction(y * 0.1031f), Fraction(x * 0.1031f));
            mixed += new Vector3(Vector3.Dot(mixed, new Vector3(mixed.Y, mixed.Z, mixed.X) + new Vector3(33.33f)));
            return Fraction((mixed.X + mixed.Y) * mixed.Z);
        }

        private static float Fraction(float value) => value - MathF.Floor(value);
    }
}
