namespace Zumel.Engine;

/// <summary>A way over the map. Its owner uses it again and again.</summary>
public class WalkPath
{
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
}
