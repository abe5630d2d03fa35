namespace Zumel.Engine;

/// <summary>Three corners, clockwise as seen from its front.</summary>
public readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
{
    public Vector3 Middle => (A + B + C) / 3;

    /// <summary>Zero when it has no area.</summary>
    public Vector3 Normal => Vector3.Cross(B - A, C - A).Normalized;

    public Vector3 Closest(Vector3 point)
    {
        var normal = Normal;
        if (IsInside(A, B) && IsInside(B, C) && IsInside(C, A)) return point - normal * Vector3.Dot(point - A, normal);
        return Nearer(OnEdge(A, B), Nearer(OnEdge(B, C), OnEdge(C, A)));

        bool IsInside(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal) > 0;
        Vector3 Nearer(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, point) <= Vector3.DistanceSquared(b, point) ? a : b;
        Vector3 OnEdge(Vector3 from, Vector3 to) =>
            Vector3.Lerp(from, to, Maths.Unlerp(0, Vector3.DistanceSquared(from, to), Vector3.Dot(point - from, to - from)));
    }
}
