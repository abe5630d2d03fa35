namespace Zumel.Engine;

public static class Walking
{
    public static void Add(WalkMap map) { }
    public static void Remove(WalkMap map) { }
    public static void Close(int area, bool closed = true) { }
    public static bool Nearest(Vector3 point, float within, out Vector3 found, int areas = -1) { found = default!; return default!; }
    public static PathStatus Find(Vector3 from, Vector3 to, WalkPath path, int areas = -1) { return default!; }
    public static void Lengths(Vector3 from, ReadOnlySpan<Vector3> to, Span<float> lengths, int areas = -1) { }
}
