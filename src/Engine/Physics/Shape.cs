namespace Zumel.Engine;

public abstract class Shape : Component
{
    public Vector3 Center { get; set; }
    public bool IsTrigger { get; set; }
    public float Friction { get; set; } = 0.6f;
    public float Bounce { get; set; }
    public Body? Body { get; internal set; } = default!;
    public Bounds Bounds { get; internal set; }
    public bool CastRay(Vector3 from, Vector3 direction, float length, out Hit hit) { hit = default!; return default!; }
    public Vector3 Closest(Vector3 point) { return default!; }
}
