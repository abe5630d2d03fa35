/*
 * Runs rays, sweeps and overlap tests against the library's trees of solids and triggers, with one
 * instance for each thread. A query calls Begin, which brings the world up to date and stores the
 * origin, direction, layers and wanted shape in fields, because the library's callbacks receive
 * none of these. The Wants filter refuses shapes before the exact test; the Note callbacks gather
 * hits and decline them, so that the tree goes on searching. Add keeps the nearest hit of a shape,
 * and Sorted puts the result in order. A new query overwrites the fields of the last one.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

/// <summary>One query at a time. Every thread has its own, so that maps can be baked by many.</summary>
internal sealed class Search
{
    /// <summary>
    /// Has no initializer, because that would run on one thread alone; Here makes the instance when
    /// a thread first asks.
    /// </summary>
    [ThreadStatic] private static Search? here;

    public static Search Here => here ??= new();

    /// <summary>
    /// The delegates are made once in the constructor and reused, which spares an allocation at
    /// each cast.
    /// </summary>
    private readonly DynamicTree.RayCastFilterPre wantsRay;
    private readonly DynamicTree.RayCastFilterPost isRealHit;
    private readonly DynamicTree.RayCastFilterPost noteRay;
    private readonly DynamicTree.SweepCastFilterPre wantsSweep;
    private readonly DynamicTree.SweepCastFilterPost noteSweep;
    private readonly List<IDynamicTreeProxy> near = [];
    private readonly List<(Shape Shape, float Distance)> shapes = [];
    private readonly Answers<Hit> hits = new();
    private readonly Answers<Shape> touched = new();
    private int layers;
    private Shape? only;
    private Vector3 from;                       // of the running cast
    private Vector3 way;                        // of the running cast, one metre long

    /// <summary>Of the running sweep.</summary>
    public float Length { get; private set; }

    private Search()
    {
        wantsRay = Wants;
        wantsSweep = Wants;
        isRealHit = IsReal;
        noteRay = Note;
        noteSweep = Note;
    }

    /// <summary>
    /// Has to come before any look into the trees, as CatchUp may add, move or remove parts there.
    /// </summary>
    private void Begin(Vector3 from, Vector3 way, int layers, Shape? only)
    {
        PhysicsWorld.CatchUp();
        this.from = from;
        this.way = way;
        this.layers = layers;
        this.only = only;
    }

    private bool Wants(IDynamicTreeProxy proxy)
    {
        var shape = ((IPart)proxy).Owner;
        // A search for one shape passes over layers and the Collides switch of its body.
        if (only != null) return shape == only;
        // The shift binds before the &: for layer 2, Usual >> 2 ends in a 0 bit, so the shape is
        // refused.
        return (layers >> shape.Object.Layer & 1) != 0 && shape.Carrier is null or { Collides: true };
    }

    // What the ray starts in has no normal.
    private static bool IsReal(DynamicTree.RayCastResult result) => result.Normal.LengthSquared() > 0.5f;

    public bool Ray(Vector3 from, Vector3 direction, float length, int layers, bool triggers, out Hit nearest, Shape? only = null)
    {
        Begin(from, direction.Normalized, layers, only);
        nearest = default;
        // Written as a negation so that a length of NaN is turned away too.
        if (way == Vector3.Zero || !(length > 0)) return false;
        var isHit = Ray(isTrigger: false, length, ref nearest);
        // A solid hit at 4 m shortens the trigger ray to 4 m, so whatever that finds is as near or
        // nearer and may replace it.
        return (triggers && Ray(isTrigger: true, isHit ? nearest.Distance : length, ref nearest)) || isHit;
    }

    /// <summary>
    /// Leaves nearest untouched on a miss, so that a failed search among triggers keeps the solid
    /// hit.
    /// </summary>
    private bool Ray(bool isTrigger, float length, ref Hit nearest)
    {
        if (!PhysicsWorld.In(isTrigger).DynamicTree.RayCast(from.J, way.J, length, wantsRay, isRealHit, out var proxy, out var normal, out var distance)) return false;
        nearest = new(((IPart)proxy!).Owner, from + distance * way, normal.V, distance, TriangleOf(proxy));
        return true;
    }

    public ReadOnlySpan<Hit> Ray(Vector3 from, Vector3 direction, float length, int layers, bool triggers)
    {
        Begin(from, direction.Normalized, layers, null);
        if (way == Vector3.Zero || !(length > 0)) return [];
        hits.Begin();
        // The results are dropped because noteRay declines every hit; the answers are in hits.
        PhysicsWorld.In(isTrigger: false).DynamicTree.RayCast(from.J, way.J, length, wantsRay, noteRay, out _, out _, out _);
        if (triggers) PhysicsWorld.In(isTrigger: true).DynamicTree.RayCast(from.J, way.J, length, wantsRay, noteRay, out _, out _, out _);
        return Sorted();
    }

    // Declined after it was noted, so that the search goes on to all others.
    private bool Note(DynamicTree.RayCastResult result)
    {
        if (IsReal(result))
            Add(new(((IPart)result.Entity!).Owner, from + result.Lambda * way, result.Normal.V, result.Lambda, TriangleOf(result.Entity)));
        return false;
    }

    public ReadOnlySpan<Hit> Sweep<T>(scoped in T body, Vector3 center, Quaternion rotation, Vector3 direction, float length, int layers, bool triggers)
        where T : ISupportMappable
    {
        Begin(center, direction.Normalized, layers, null);
        // Unlike a ray, a sweep of length 0 is allowed and finds what the body touches where it
        // stands.
        if (way == Vector3.Zero || !(length >= 0)) return [];
        Length = length;
        hits.Begin();
        Sweep(isTrigger: false, body, center, rotation, length);
        if (triggers) Sweep(isTrigger: true, body, center, rotation, length);
        return Sorted();
    }

    private void Sweep<T>(bool isTrigger, in T body, Vector3 center, Quaternion rotation, float length) where T : ISupportMappable
    {
        // Hits of an earlier pass lie before this index and have been dealt with.
        var before = hits.Latest.Length;
        PhysicsWorld.In(isTrigger).DynamicTree.SweepCast(body, rotation.J, center.J, way.J, length, wantsSweep, noteSweep, out _, out _, out _, out _, out _);
        // By reference, so that the corrected hit replaces the noted one in place.
        foreach (ref var hit in hits.Latest[before..])
            if (hit.Distance <= 0) hit = Touching(body, center, rotation, hit);
    }

    /// <summary>
    /// Moving along (0, 1, 0), a floor face with normal (0, 1, 0) gives a dot of 1 and is passed
    /// through. A face touched from the start has no usable normal and is kept. The normal is
    /// turned round to point out of the surface.
    /// </summary>
    private bool Note(DynamicTree.SweepCastResult result)
    {
        // The library's normal leads into the surface. Who moves along a face's normal comes out of its back.
        if (result.Entity is FacePart face && result.Normal.LengthSquared() > 0.5f && Vector3.Dot(face.WorldNormal, way) > 0) return false;
        Add(new(((IPart)result.Entity!).Owner, result.PointB.V, -result.Normal.V, result.Lambda, TriangleOf(result.Entity)));
        return false;
    }

    /// <summary>It touches from the start: the library tells no point then.</summary>
    private Hit Touching<T>(in T body, Vector3 center, Quaternion rotation, Hit hit) where T : ISupportMappable
    {
        var (position, turn) = hit.Shape.Pose;
        // Stands as the answer if no part below yields a point.
        var point = hit.Shape is TerrainShape { Terrain: { } ground } ? center with { Y = ground.HeightAt(center) } : center;
        // Below zero, so that a part that merely touches, with depth 0, still counts.
        var deepest = -1f;
        foreach (var part in hit.Shape.Parts)
            if (NarrowPhase.MprEpa(body, part, rotation.J, turn.J, center.J, position.J, out _, out var on, out _, out var depth) && depth > deepest)
            {
                point = on.V;
                deepest = depth;
            }
        // No surface normal is known here, so the hit faces straight against the movement.
        return hit with { Point = point, Normal = -way, Distance = 0 };
    }

    private static int TriangleOf(IDynamicTreeProxy? proxy) => proxy is FacePart face ? face.Triangle : -1;

    /// <summary>Of each shape the nearest one.</summary>
    private void Add(in Hit hit)
    {
        // A mesh has a part for each face: hits on one shape at 5 m and then 3 m leave the one at
        // 3 m.
        foreach (ref var other in hits.Latest)
            if (other.Shape == hit.Shape)
            {
                if (hit.Distance < other.Distance) other = hit;
                return;
            }
        hits.Add(hit);
    }

    // Few, and mostly in order: nothing beats moving each to its place.
    private ReadOnlySpan<Hit> Sorted()
    {
        var found = hits.Latest;
        for (var i = 1; i < found.Length; i++)
        {
            var hit = found[i];
            var place = i;
            // Distances 4, 2, 3 become 2, 4, 3 and then 2, 3, 4. Equal distances keep their order,
            // as only greater ones are shifted.
            for (; place > 0 && found[place - 1].Distance > hit.Distance; place--) found[place] = found[place - 1];
            found[place] = hit;
        }
        return found;
    }

    public ReadOnlySpan<Shape> Overlap<T>(scoped in T body, Vector3 center, Quaternion rotation, int layers, bool triggers) where T : ISupportMappable
    {
        // An overlap has no direction, and its filter and tests don't read it.
        Begin(center, default, layers, null);
        shapes.Clear();
        Overlap(isTrigger: false, body, center, rotation);
        if (triggers) Overlap(isTrigger: true, body, center, rotation);
        // The distances are squared, which gives the same order.
        if (shapes.Count > 1) shapes.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        touched.Begin();
        foreach (var (shape, _) in shapes) touched.Add(shape);
        return touched.Latest;
    }

    private void Overlap<T>(bool isTrigger, in T body, Vector3 center, Quaternion rotation) where T : ISupportMappable
    {
        near.Clear();
        // The box finds candidates cheaply; the exact test follows for each.
        ShapeHelper.CalculateBoundingBox(body, rotation.J, center.J, out var box);
        PhysicsWorld.In(isTrigger).DynamicTree.Query(near, box);
        foreach (var proxy in near)
        {
            if (!Wants(proxy)) continue;
            var shape = ((IPart)proxy).Owner;
            // Spares the exact test for the other faces of a mesh once one of them has overlapped.
            if (IsNoted(shape)) continue;
            // A mesh counts as distance 0 and so sorts to the front; the others are measured to
            // their bounding box.
            if (proxy is GroundPart ground ? ground.Overlaps(body, center, rotation) : Overlaps(body, center, rotation, (RigidBodyShape)proxy))
                shapes.Add((shape, Vector3.DistanceSquared(center, shape.IsMesh ? center : shape.BoundsNow.Closest(center))));
        }
    }

    private bool IsNoted(Shape shape)
    {
        foreach (var (noted, _) in shapes) if (noted == shape) return true;
        return false;
    }

    private static bool Overlaps<T>(in T body, Vector3 center, Quaternion rotation, RigidBodyShape part) where T : ISupportMappable =>
        NarrowPhase.Overlap(body, part, rotation.J, part.RigidBody.Orientation, center.J, part.RigidBody.Position);
}
