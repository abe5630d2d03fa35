namespace Zumel.Engine;

/// <summary>A colour over time, in straight steps from point to point. The points come in the order of their times.</summary>
public class Gradient(params (float Time, Color Color)[] points)
{
    public Color At(float time)
    {
        if (points.Length == 0) return Color.White;
        for (var i = 0; i < points.Length; i++)
        {
            if (time >= points[i].Time) continue;
            if (i == 0) break;
            var from = points[i - 1];
            var to = points[i];
            return Color.Lerp(from.Color, to.Color, (time - from.Time) / (to.Time - from.Time));
        }
        return time < points[0].Time ? points[0].Color : points[^1].Color;
    }
}
