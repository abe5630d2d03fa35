namespace Zumel.Engine;

/// <summary>Chance. The same seed gives the same throws.</summary>
public class Dice(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>The one to use; own dice are for results that must repeat.</summary>
    public static Dice Game { get; internal set; } = new(0);

    public float Range(float min, float max) => min + (max - min) * random.NextSingle();

    /// <summary>From min up to, but not including, end.</summary>
    public int Range(int min, int end) => end > min ? random.Next(min, end) : min;

    public bool Chance(float share) => random.NextSingle() < share;
    public T Pick<T>(IReadOnlyList<T> list) => list[random.Next(list.Count)];

    public Vector3 OnSphere()
    {
        var y = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        var width = MathF.Sqrt(1 - y * y);
        return new(width * cos, y, width * sin);
    }

    public Vector3 InSphere() => OnSphere() * MathF.Cbrt(random.NextSingle());

    public Vector2 InDisc()
    {
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(random.NextSingle());
    }

    /// <summary>Every turn is as likely as any other.</summary>
    public Quaternion Rotation()
    {
        var share = random.NextSingle();
        var (sinA, cosA) = MathF.SinCos(Range(0, MathF.Tau));
        var (sinB, cosB) = MathF.SinCos(Range(0, MathF.Tau));
        var a = MathF.Sqrt(1 - share);
        var b = MathF.Sqrt(share);
        return new(a * sinA, a * cosA, b * sinB, b * cosB);
    }
}
