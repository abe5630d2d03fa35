namespace Zumel.Engine;

/// <summary>A way over the map. Its owner uses it again and again.</summary>
public class WalkPath
{
    private const float AtStart = 0.4f;         // m from it to a corner
    private const float BackFrom = 60;          // degrees off the way onwards
    private const float LeastBerth = 0.05f;     // m

    internal readonly List<Vector3> Points = [];

    public PathStatus Status { get; internal set; }
    public Items<Vector3> Corners => new(Points);

    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < Points.Count; i++) length += Vector3.Distance(Points[i - 1], Points[i]);
            return length;
        }
    }

    internal void Clear()
    {
        Points.Clear();
        Status = PathStatus.None;
    }

    internal void CopyFrom(WalkPath other)
    {
        if (other == this) return;
        Points.Clear();
        Points.AddRange(other.Points);
        Status = other.Status;
    }

    private bool HasCornerAtStart => Points.Count > 2 && (Points[1] - Points[0]).Flat.Length() < AtStart;

    /// <summary>Whoever plans anew while he rounds a corner would run a step back to it.</summary>
    internal void ForgetPassedCorner(WalkMap map, int areas)
    {
        if (!HasCornerAtStart) return;
        var back = (Points[1] - Points[0]).Flat;
        var onwards = (Points[2] - Points[0]).Flat;
        if (Rotation.Angle(back, onwards) > BackFrom && map.Sees(Points[0], Points[2], areas)) Points.RemoveAt(1);
    }

    /// <summary>Rounds the corners so many metres farther off, where there is room.</summary>
    internal void GiveBerth(float berth, WalkMap map, int areas)
    {
        for (var i = HasCornerAtStart ? 2 : 1; i < Points.Count - 1; i++)       // at the first he has gone wide before
        {
            var before = Points[i - 1];
            var corner = Points[i];
            var after = Points[i + 1];
            var outwards = ((corner - before).Flat.Normalized + (corner - after).Flat.Normalized).Normalized;
            for (var far = berth; far > LeastBerth; far -= WalkMap.Cell)
            {
                // With as much room again beyond it: in a doorway he takes the middle.
                var wider = corner + outwards * far;
                var hasRoom = map.Sees(corner, wider + outwards * far, areas);
                if (!hasRoom || !map.Sees(before, wider, areas) || !map.Sees(wider, after, areas)) continue;
                Points[i] = wider;
                break;
            }
        }
    }
}
