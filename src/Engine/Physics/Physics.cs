namespace Zumel.Engine;

public static class Physics
{
    public static Vector3 Gravity { get; set; }
    public const int Usual = ~(1 << 2);
    public static bool CastRay(Vector3 from, Vector3 direction, float length, out Hit nearest, int layers = Usual, bool triggers = false) { nearest = default!; return default!; }
    public static int CastRay(Vector3 from, Vector3 direction, float length, Span<Hit> hits, int layers = Usual, bool triggers = false) { return default!; }
    public static int CastSphere(Vector3 center, float radius, Vector3 direction, float length, Span<Hit> hits, int layers = Usual, bool triggers = false) { return default!; }
    public static int CastCapsule(Vector3 a, Vector3 b, float radius, Vector3 direction, float length, Span<Hit> hits, int layers = Usual, bool triggers = false) { return default!; }
    public static int OverlapSphere(Vector3 center, float radius, Span<Shape> found, int layers = Usual, bool triggers = false) { return default!; }
    public static int OverlapCapsule(Vector3 a, Vector3 b, float radius, Span<Shape> found, int layers = Usual, bool triggers = false) { return default!; }
    public static bool Overlaps(Shape a, Vector3 positionA, Quaternion rotationA, Shape b, Vector3 positionB, Quaternion rotationB, out Vector3 away, out float depth) { away = default!; depth = default!; return default!; }
    public static void Ignore(Shape a, Shape b, bool ignore = true) { }
    public static bool Ignores(Shape a, Shape b) { return default!; }
}
