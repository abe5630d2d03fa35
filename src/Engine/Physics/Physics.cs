/*
 * Answers casts and overlap tests, and keeps the pairs of shapes that ignore each other. Casts and
 * overlaps go to the Search of the calling thread, which brings waiting shapes up to date before
 * it looks. Overlaps does that itself and then tests the parts at the poses it was given. An
 * ignored pair is written into both shapes, and PairFilter and Ignores rely on this by reading one
 * side.
 */
using Jitter2.Collision;

namespace Zumel.Engine;

/// <summary>
/// Asks who stands where. Everything is found where it stands now, the nearest first. Answers are to be read before the frame is over.
/// </summary>
public static class Physics
{
    /// <summary>The layer that no search looks at unless it asks for it.</summary>
    public const int PassedLayer = 2;
    /// <summary>
    /// A mask with one bit for each layer: ~(1 &lt;&lt; 2) sets all bits but bit 2.
    /// </summary>
    public const int Usual = ~(1 << PassedLayer);

    internal static Vector3 UsualGravity => new(0, -9.81f, 0);
    /// <summary>
    /// The setter reaches a world that already exists; one made later reads this value when it is
    /// built.
    /// </summary>
    public static Vector3 Gravity { get; set { field = value; PhysicsWorld.SetGravity(value); } } = UsualGravity;

    /// <summary>
    /// Triggers are searched no farther than the nearest solid hit, so one answer comes back even
    /// if both kinds are met.
    /// </summary>
    public static bool CastRay(Vector3 from, Vector3 direction, float length, out Hit nearest, int layers = Usual, bool triggers = false) =>
        Search.Here.Ray(from, direction, length, layers, triggers, out nearest);

    /// <summary>
    /// Holds one hit for each shape, its nearest, sorted by distance.
    /// </summary>
    public static ReadOnlySpan<Hit> CastRay(Vector3 from, Vector3 direction, float length, int layers = Usual, bool triggers = false) =>
        Search.Here.Ray(from, direction, length, layers, triggers);

    /// <summary>What a ray from one place to another meets.</summary>
    public static ReadOnlySpan<Hit> Between(Vector3 from, Vector3 to) => CastRay(from, (to - from).Normalized, Vector3.Distance(from, to));

    public static ReadOnlySpan<Hit> CastSphere(Vector3 center, float radius, Vector3 direction, float length, int layers = Usual, bool triggers = false) =>
        Search.Here.Sweep(SupportPrimitives.CreateSphere(radius), center, Quaternion.Identity, direction, length, layers, triggers);

    public static ReadOnlySpan<Hit> CastCapsule(Vector3 a, Vector3 b, float radius, Vector3 direction, float length, int layers = Usual, bool triggers = false) =>
        Search.Here.Sweep(Capsule(a, b, radius), (a + b) / 2, Upright(a, b), direction, length, layers, triggers);

    public static ReadOnlySpan<Shape> OverlapSphere(Vector3 center, float radius, int layers = Usual, bool triggers = false) =>
        Search.Here.Overlap(SupportPrimitives.CreateSphere(radius), center, Quaternion.Identity, layers, triggers);

    public static ReadOnlySpan<Shape> OverlapCapsule(Vector3 a, Vector3 b, float radius, int layers = Usual, bool triggers = false) =>
        Search.Here.Overlap(Capsule(a, b, radius), (a + b) / 2, Upright(a, b), layers, triggers);

    /// <summary>
    /// The library wants half the size: a box of size (2, 4, 2) is made from (1, 2, 1).
    /// </summary>
    public static ReadOnlySpan<Shape> OverlapBox(Vector3 center, Vector3 size, Quaternion rotation, int layers = Usual, bool triggers = false) =>
        Search.Here.Overlap(SupportPrimitives.CreateBox((size / 2).J), center, rotation, layers, triggers);

    /// <summary>
    /// The distance from a to b leaves out the round ends, so the whole capsule is longer by twice
    /// the radius.
    /// </summary>
    private static SupportPrimitives.Capsule Capsule(Vector3 a, Vector3 b, float radius) =>
        SupportPrimitives.CreateCapsule(radius, Vector3.Distance(a, b) / 2);

    /// <summary>
    /// The library's capsule stands along Y, so this turns Y onto the line from a to b.
    /// </summary>
    private static Quaternion Upright(Vector3 a, Vector3 b) => Rotation.Between(Vector3.UnitY, b - a);

    /// <summary>Whether two shapes would meet if their objects stood there. Moving a by away * depth frees it.</summary>
    public static bool Overlaps(Shape a, Vector3 positionA, Quaternion rotationA, Shape b, Vector3 positionB, Quaternion rotationB,
        out Vector3 away, out float depth)
    {
        // Parts are rebuilt late; without this the test could use those from before a change of
        // scale or mesh.
        PhysicsWorld.CatchUp();
        away = Vector3.Zero;
        depth = 0;
        if (b is TerrainShape ground) depth = ground.Depth(a, positionA, rotationA, out away);
        else if (a is TerrainShape land)
        {
            depth = land.Depth(b, positionB, rotationB, out var up);
            // Here the ground was asked about b, so the direction frees b, and a has to go the
            // other way.
            away = -up;
        }
        // Parts know nothing of their place on the object, so offset and turn are added to the
        // given pose.
        var placeA = positionA + rotationA * a.Offset;
        var turnA = rotationA * a.Turn;
        var placeB = positionB + rotationB * b.Offset;
        var turnB = rotationB * b.Turn;
        // Keeps the deepest of all pairs, starting from the ground's depth if there was one.
        // Overlaps of 0.1 and 0.3 give 0.3 with its own direction.
        foreach (var one in a.Parts)
            foreach (var two in b.Parts)
                if (NarrowPhase.MprEpa(one, two, turnA.J, turnB.J, placeA.J, placeB.J, out _, out _, out var normal, out var overlap)
                    && overlap > depth)
                {
                    away = -normal.V;
                    depth = overlap;
                }
        return depth > 0;
    }

    /// <summary>Until changed, or one of them dies.</summary>
    public static void Ignore(Shape a, Shape b, bool ignore = true)
    {
        // Dead shapes are refused because their pairs are forgotten when they are detached, and a
        // later entry would stay behind in the partner.
        if (a == b || a.IsDead || b.IsDead || Ignores(a, b) == ignore) return;
        if (ignore)
        {
            (a.Ignored ??= []).Add(b);
            (b.Ignored ??= []).Add(a);
            PhysicsWorld.Contacts.Part(a, b);
        }
        else
        {
            // Both sets exist here: the check above found b in a's set, and pairs are written on
            // both sides.
            a.Ignored!.Remove(b);
            b.Ignored!.Remove(a);
        }
        // A sleeping body might otherwise go on resting on something that no longer holds it.
        a.Carrier?.Wake();
        b.Carrier?.Wake();
    }

    public static bool Ignores(Shape a, Shape b) => a.Ignored?.Contains(b) ?? false;

    /// <summary>
    /// Clears the partners first, since the list of them is lost with the shape's own set.
    /// </summary>
    internal static void ForgetIgnored(Shape shape)
    {
        if (shape.Ignored == null) return;
        foreach (var other in shape.Ignored) other.Ignored?.Remove(shape);
        shape.Ignored = null;
    }
}
