namespace Zumel.Engine;

public static class Maths
{
    /// <summary>Clamped to the ends.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    /// <summary>Where x lies between a and b, 0 to 1.</summary>
    public static float Unlerp(float a, float b, float x) => a == b ? 0 : Math.Clamp((x - a) / (b - a), 0, 1);

    /// <summary>Never beyond its goal.</summary>
    public static float Towards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way * (step / length);
    }

    /// <summary>The shorter turn from one angle to another, -180 to 180 degrees.</summary>
    public static float AngleTo(float from, float to) => Wrap(to - from + 180, 360) - 180;

    /// <summary>From 0 up to, but not including, the length; never negative.</summary>
    public static float Wrap(float x, float length)
    {
        var rest = x - MathF.Floor(x / length) * length;
        return rest >= 0 && rest < length ? rest : 0;
    }

    /// <summary>Begins and ends gently: 3t² - 2t³.</summary>
    public static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>The share of what is still left of a smooth way that is done between two of its moments. So its goal may move meanwhile.</summary>
    public static float SmoothStep(float before, float now) => now >= 1 ? 1 : Unlerp(Smooth(before), 1, Smooth(now));

    /// <summary>More gently still: 6t⁵ - 15t⁴ + 10t³.</summary>
    public static float Smoother(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * t * (t * (6 * t - 15) + 10);
    }

    /// <summary>Nearer by the same share in every second, however long the frames.</summary>
    public static float Ease(float from, float to, float rate) => from + (to - from) * EasedShare(rate);
    public static Vector3 Ease(Vector3 from, Vector3 to, float rate) => from + (to - from) * EasedShare(rate);

    private static float EasedShare(float rate) => 1 - MathF.Exp(-rate * Time.Delta);

    /// <summary>Like a critically damped spring: arrives in about the given time and never swings.</summary>
    public static float Damp(float from, float to, ref float velocity, float time, float maxSpeed = 1e9f)
    {
        var speed = new Vector3(velocity, 0, 0);
        var next = Damp(new(from, 0, 0), new Vector3(to, 0, 0), ref speed, time, maxSpeed);
        velocity = speed.X;
        return next.X;
    }

    public static Vector3 Damp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float maxSpeed = 1e9f)
    {
        var delta = Time.Delta;
        if (delta <= 0) return from;
        time = MathF.Max(time, 1e-4f);

        // The goal is drawn nearer when the way to it asks for more than the highest speed.
        var away = from - to;
        var distance = away.Length();
        var longest = maxSpeed * time;
        if (distance > longest) away *= longest / distance;
        var goal = from - away;

        var stiffness = 2 / time;
        var pull = (velocity + stiffness * away) * delta;
        var decay = MathF.Exp(-stiffness * delta);
        velocity = (velocity - stiffness * pull) * decay;
        var next = goal + (away + pull) * decay;
        if (Vector3.Dot(to - from, next - to) <= 0) return next;
        velocity = Vector3.Zero;                // it would have run past
        return to;
    }

    public static bool Near(float a, float b) =>
        MathF.Abs(a - b) <= MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>Smooth chance, 0 to 1, about 0.5 on average: hills and valleys one unit wide.</summary>
    public static float Noise(float x, float y)
    {
        var left = MathF.Floor(x);
        var low = MathF.Floor(y);
        var u = x - left;
        var v = y - low;
        var column = (int)left;
        var row = (int)low;
        var across = Smoother(u);
        var up = Smoother(v);
        var lower = Lerp(Slope(column, row, u, v), Slope(column + 1, row, u - 1, v), across);
        var upper = Lerp(Slope(column, row + 1, u, v - 1), Slope(column + 1, row + 1, u - 1, v - 1), across);
        return Math.Clamp(0.5f + Lerp(lower, upper, up) * 0.7071f, 0, 1);
    }

    // Every corner of the grid has a slope of its own, in any direction.
    private static float Slope(int column, int row, float u, float v)
    {
        var hash = (uint)column * 0x9E3779B1u ^ (uint)row * 0x85EBCA77u;
        hash = (hash ^ hash >> 15) * 0xC2B2AE3Du;
        hash ^= hash >> 13;
        var (sin, cos) = MathF.SinCos((hash & 0xFFFF) * (MathF.Tau / 0x10000));
        return cos * u + sin * v;
    }

    /// <summary>A smooth way through b and c; a and d are their neighbours.</summary>
    public static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * b - a - 3 * c + d))));

    /// <summary>From a to d, setting out towards b and arriving from c.</summary>
    public static Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var rest = 1 - t;
        return rest * rest * (rest * a + 3 * t * b) + t * t * (3 * rest * c + t * d);
    }
}
