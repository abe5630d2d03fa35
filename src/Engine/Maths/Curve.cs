namespace Zumel.Engine;

/// <summary>A value over time. Before its first point and after its last it stands still.</summary>
public class Curve
{
    private record struct Key(float Time, float Value, float SlopeIn, float SlopeOut);

    private const float Straight = float.NaN;   // a slope that leads straight to the neighbour
    private readonly List<Key> keys = [];

    public bool IsEmpty => keys.Count == 0;

    public Curve() { }

    /// <summary>Straight lines from point to point.</summary>
    public Curve(params (float Time, float Value)[] points)
    {
        foreach (var (time, value) in points) Add(time, value, Straight, Straight);
    }

    /// <summary>Adds a point where the curve arrives and leaves with these slopes, in units per second.</summary>
    public void Add(float time, float value, float slopeIn, float slopeOut) =>
        keys.Insert(Next(time), new(time, value, slopeIn, slopeOut));

    public float At(float time)
    {
        if (keys.Count == 0) return 0;
        var next = Next(time);
        if (next == 0) return keys[0].Value;
        if (next == keys.Count) return keys[^1].Value;

        var from = keys[next - 1];
        var to = keys[next];
        var length = to.Time - from.Time;
        var slope = (to.Value - from.Value) / length;
        var leaving = (float.IsNaN(from.SlopeOut) ? slope : from.SlopeOut) * length;
        var arriving = (float.IsNaN(to.SlopeIn) ? slope : to.SlopeIn) * length;
        var t = (time - from.Time) / length;
        var rise = to.Value - from.Value;
        return from.Value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
    }

    // The first point later than this time. Curves have few points.
    private int Next(float time)
    {
        var at = 0;
        while (at < keys.Count && keys[at].Time <= time) at++;
        return at;
    }
}
