namespace Zumel.Escape;

/// <summary>The curves on which the boy's eye and the father move round the car.</summary>
public static class CarEscapeMotion
{
    private const float MostCut = 0.45f;        // share of a leg that one corner may take, so that two never overlap
    private const int CornerSteps = 10;

    public static float Ease(float t) => Maths.Smoother(t);

    public static Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) => Maths.Bezier(a, b, c, d, t);

    /// <summary>The same way with its corners cut by curves.</summary>
    public static List<Vector3> RoundedPath(Vector3[] points, float radius)
    {
        List<Vector3> path = [points[0]];
        for (var i = 1; i < points.Length - 1; i++)
        {
            var corner = points[i];
            var back = points[i - 1] - corner;
            var on = points[i + 1] - corner;
            var cut = MathF.Min(radius, MostCut * MathF.Min(back.Length(), on.Length()));
            var entry = corner + back.Normalized * cut;
            var exit = corner + on.Normalized * cut;
            for (var step = 0f; step <= CornerSteps; step++)
            {
                var share = step / CornerSteps;
                path.Add(Vector3.Lerp(Vector3.Lerp(entry, corner, share), Vector3.Lerp(corner, exit, share), share));
            }
        }
        path.Add(points[^1]);
        return path;
    }

    /// <summary>Tells in each frame which share of these seconds has passed. The last one is exactly 1.</summary>
    internal static Steps Over(float seconds, Action<float> step)
    {
        for (var share = 0f; share < 1;)
        {
            share = seconds > 0 ? MathF.Min(1, share + Time.Delta / seconds) : 1;
            step(share);
            yield return Wait.Frame;
        }
    }

    internal static Steps Eased(float seconds, Action<float> step) => Over(seconds, share => step(Ease(share)));

    /// <summary>Until it is so, or the time is up.</summary>
    internal static Steps Await(Func<bool> isSo, float seconds)
    {
        for (var passed = 0f; passed < seconds && !isSo(); passed += Time.Delta) yield return Wait.Frame;
    }
}
