namespace Zumel.Engine;

public struct Bounds
{
    public Vector3 Min;
    public Vector3 Max;
    public Bounds(Vector3 center, Vector3 size) { this = default; }
    public Vector3 Center => default!;
    public Vector3 Size => default!;
    public void Include(Vector3 point) { }
    public void Include(Bounds other) { }
    public bool Contains(Vector3 point) { return default!; }
    public Vector3 Closest(Vector3 point) { return default!; }
    public bool Hit(Ray ray, out float distance) { distance = default!; return default!; }
}
