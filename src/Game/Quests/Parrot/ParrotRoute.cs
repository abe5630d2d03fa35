namespace Zumel.Quests.ParrotSpell;

/// <summary>A smooth curve through some points, measured so that it can be flown at an even pace.</summary>
internal sealed class ParrotRoute
{
    private const int StepsEach = 40;           // into which the way between two points is cut to measure it
    private const float Roundness = 0.32f;      // of the shorter of the two ways at a point
    private const float LookAhead = 0.04f;      // of the way between two points

    private readonly Vector3[] points;
    private readonly Vector3[] tangents;
    private readonly float[] lengths;

    public ParrotRoute(Vector3[] through)
    {
        points = through;
        tangents = new Vector3[points.Length];
        for (var i = 0; i <= Last; i++)
        {
            var before = points[Math.Max(i - 1, 0)];
            var after = points[Math.Min(i + 1, Last)];
            var behind = i == 0 ? float.PositiveInfinity : Vector3.Distance(before, points[i]);
            var ahead = i == Last ? float.PositiveInfinity : Vector3.Distance(points[i], after);
            tangents[i] = (after - before).Normalized * (MathF.Min(behind, ahead) * Roundness);
        }

        lengths = new float[StepsEach * Last + 1];
        for (var step = 1; step < lengths.Length; step++)
            lengths[step] = lengths[step - 1] + Vector3.Distance(Curve((step - 1f) / StepsEach), Curve((float)step / StepsEach));
    }

    private int Last => points.Length - 1;

    /// <summary>Where one is after this share of its length, and which way it leads there.</summary>
    public (Vector3 Place, Vector3 Direction) At(float share)
    {
        var wanted = share * lengths[^1];
        var step = 1;
        while (step < lengths.Length - 1 && lengths[step] < wanted) step++;
        var along = (step - 1 + Maths.Unlerp(lengths[step - 1], lengths[step], wanted)) / StepsEach;
        return (Curve(along), Curve(along + LookAhead) - Curve(along - LookAhead));
    }

    /// <summary>Whole numbers are the points themselves.</summary>
    private Vector3 Curve(float along)
    {
        var from = Math.Clamp((int)along, 0, Last - 1);
        var t = Math.Clamp(along - from, 0, 1);
        var rest = 1 - t;
        var leaving = points[from] + tangents[from];
        var arriving = points[from + 1] - tangents[from + 1];
        return points[from] * (rest * rest * rest) + leaving * (3 * rest * rest * t) + arriving * (3 * rest * t * t)
            + points[from + 1] * (t * t * t);
    }
}
