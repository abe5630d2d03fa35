namespace Zumel.Engine;

/// <summary>The function `noise` of frame.glsl, but so many hills across and along a picture that repeats without a seam.</summary>
internal sealed class Hills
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
