namespace Zumel.Engine;

/// <summary>A box along the axes of the world.</summary>
public record struct Bounds
{
    public Vector3 Min;
    public Vector3 Max;

    public Bounds(Vector3 center, Vector3 size)
    {
        Min = center - size / 2;
        Max = center + size / 2;
    }

    public readonly Vector3 Center => (Min + Max) / 2;
    public readonly Vector3 Size => Max - Min;

    public void Include(Vector3 point)
    {
        Min = Vector3.Min(Min, point);
        Max = Vector3.Max(Max, point);
    }
    public void Include(Bounds other)
    {
        Min = Vector3.Min(Min, other.Min);
        Max = Vector3.Max(Max, other.Max);
    }

    public readonly bool Contains(Vector3 point) => Closest(point) == point;
    public readonly bool Overlaps(in Bounds other) => Vector3.LessThanOrEqualAll(Vector3.Max(Min, other.Min), Vector3.Min(Max, other.Max));
    public readonly Vector3 Closest(Vector3 point) => Vector3.Min(Vector3.Max(point, Min), Max);

    /// <summary>0 inside.</summary>
    public readonly float DistanceTo(Vector3 point) => Vector3.Distance(Closest(point), point);

    /// <summary>By so much on every side.</summary>
    public readonly Bounds Grown(float by) => new() { Min = Min - new Vector3(by), Max = Max + new Vector3(by) };

    /// <summary>Where the ray enters; 0 when it begins inside.</summary>
    public readonly bool Hit(Ray ray, out float distance)
    {
        var enter = 0f;
        var leave = float.PositiveInfinity;
        distance = 0;
        for (var axis = 0; axis < 3; axis++)
        {
            var from = ray.From[axis];
            var step = ray.Direction[axis];
            if (step == 0)
            {
                if (from < Min[axis] || from > Max[axis]) return false;
                continue;
            }
            var a = (Min[axis] - from) / step;
            var b = (Max[axis] - from) / step;
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        if (enter > leave) return false;
        distance = enter * ray.Direction.Length();
        return true;
    }
}
