/*
 * Keeps a component's collision parts in step with its object, scale and body. Changes don't touch
 * the library at once: Attach, Moved and Reshape put the shape into PhysicsWorld.Waiting, and
 * CatchUp later rebuilds it through Leave and Enter or just moves it. A solid shape under a live
 * body joins that body's Shapes, while a fixed shape or a trigger gets a static anchor of its own.
 * Public queries run the waiting work first; BoundsNow, Pose and FindClosest read the present
 * state, so internal callers must have caught up.
 */
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Zumel.Engine;

/// <summary>Something solid. Without a <see cref="Zumel.Engine.Body"/> here or above it is fixed, yet may be moved by hand.</summary>
public abstract class Shape : Component
{
    [Copied] public Vector3 Center { get; set { field = value; Reshape(); } }
    /// <summary>
    /// Setting the same value again must not cost a rebuild.
    /// </summary>
    [Copied] public bool IsTrigger { get; set { if (field == value) return; field = value; Reshape(); } }
    [Copied] public float Friction { get; set; } = 0.6f;
    [Copied] public float Bounce { get; set; }

    /// <summary>Here or on the nearest parent.</summary>
    public Body? Body => Above<Body>();

    /// <summary>The body that carries it now; null while it is fixed.</summary>
    internal Body? Carrier;
    /// <summary>The library's parts, without their place on the object.</summary>
    internal RigidBodyShape[] Parts = [];
    internal RigidBody? Anchor;                 // of a fixed shape or a trigger
    internal HashSet<Shape>? Ignored;
    internal int MovedAt;                       // the trigger pass that looked at it last
    internal bool IsMoved;

    /// <summary>
    /// Keeps the shape from standing in the waiting list twice.
    /// </summary>
    private bool isWaiting;
    private bool isReshaped;
    /// <summary>
    /// The scale the parts were made at; CatchUp compares it with the object's to notice a change.
    /// </summary>
    private Vector3 scale;
    private Vector3 offset;
    /// <summary>
    /// Place and turn relative to the carrier's object, as last noted by HasShifted.
    /// </summary>
    private (Vector3 Position, Quaternion Rotation) onCarrier;

    /// <summary>Makes the parts at this scale, without place and turn.</summary>
    internal abstract RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried);
    internal virtual Quaternion Turn => Quaternion.Identity;
    internal virtual bool IsMesh => false;

    internal Vector3 Offset => offset;
    internal (Vector3 Position, Quaternion Rotation) OnCarrier => onCarrier;
    internal bool IsFound => IsLive && (Carrier == null || Carrier.Collides);

    /// <summary>In the world.</summary>
    public Bounds Bounds
    {
        get
        {
            PhysicsWorld.CatchUp();
            return BoundsNow;
        }
    }

    /// <summary>Asks this one alone.</summary>
    public bool CastRay(Vector3 from, Vector3 direction, float length, out Hit hit) =>
        Search.Here.Ray(from, direction, length, -1, triggers: true, out hit, only: this);

    /// <summary>The nearest point on it or in it.</summary>
    public Vector3 Closest(Vector3 point)
    {
        PhysicsWorld.CatchUp();
        return FindClosest(point);
    }

    internal override void Attach()
    {
        isReshaped = true;
        Wait();
    }

    /// <summary>
    /// Leaves at once instead of waiting, because CatchUp skips shapes that are not live. Ignored
    /// pairs outlast a detach unless the shape is dead.
    /// </summary>
    internal override void Detach()
    {
        Leave();
        if (IsDead) Physics.ForgetIgnored(this);
    }

    internal override void Moved()
    {
        // While the carrier writes its own pose, a solid shape rides along and nothing shifts. A
        // trigger has its own anchor and must follow each move.
        if (Carrier == null || PhysicsWorld.Writer != Carrier || IsTrigger) Wait();
    }

    private protected void Reshape()
    {
        // Nothing is lost by returning here, since Attach asks for a rebuild anyway.
        if (!IsLive) return;
        isReshaped = true;
        Wait();
    }

    internal void Wait()
    {
        if (isWaiting) return;
        isWaiting = true;
        PhysicsWorld.Waiting.Add(this);
    }

    /// <summary>Brings the library's world up to what was changed by hand.</summary>
    internal void CatchUp()
    {
        // Cleared before the work, so that a change made during it can queue the shape again.
        isWaiting = false;
        if (!IsLive) return;

        var carrier = FindCarrier();
        var size = Object.WorldScale;
        // The last test compares two truths: an anchor is missing, and an anchor is needed. If
        // they are equal, the shape is held in the wrong way, as when a fixed shape has just been
        // attached: missing and needed.
        if (isReshaped || carrier != Carrier || size != scale || Anchor == null == (carrier == null || IsTrigger))
        {
            // Must run while Carrier still names the old body, or the shape would stay in that
            // body's list.
            Leave();
            Carrier = carrier;
            scale = size;
            isReshaped = false;
            Enter();
        }
        else if (Anchor != null) PlaceAnchor();
        else if (HasShifted()) Carrier!.Reshape();
        PhysicsWorld.Triggers.Note(this);
    }

    /// <summary>
    /// Starts at the shape's own object and climbs; bodies that are not live are passed over.
    /// </summary>
    private Body? FindCarrier()
    {
        for (var at = Object; at != null; at = at.Parent)
            if (at.Get<Body>() is { IsLive: true } body) return body;
        return null;
    }

    private protected virtual void Enter()
    {
        // Center (0, 1, 0) at scale 2 gives (0, 2, 0), still without the object's rotation.
        offset = scale * Center;
        Parts = MakeParts(scale, Carrier != null && !IsTrigger);
        if (Carrier != null && !IsTrigger)
        {
            // Called for what it stores, not for its answer: the place on the carrier has to be
            // noted before the body is reshaped.
            HasShifted();
            Carrier.Shapes.Add(this);
            Carrier.Reshape();
            return;
        }
        Anchor = PhysicsWorld.In(IsTrigger).CreateRigidBody();
        Anchor.MotionType = MotionType.Static;
        Anchor.Tag = this;
        // Placed before the parts are added, so that they enter the world where they belong.
        PlaceAnchor();
        Anchor.AddShapes(Parts, MassInertiaUpdateMode.Preserve);
    }

    private protected virtual void Leave()
    {
        PhysicsWorld.Contacts.Forget(this);
        // Asks the anchor for its world, because IsTrigger may have changed since it was made and
        // would name the other one.
        if (Anchor != null) PhysicsWorld.In(Anchor).Remove(Anchor);
        else if (Carrier != null && Carrier.Shapes.Remove(this)) Carrier.Reshape();
        Anchor = null;
        Carrier = null;
        Parts = [];
    }

    private protected virtual void PlaceAnchor()
    {
        var rotation = Object.Rotation;
        // Turn belongs to the parts alone, so the offset below is rotated without it.
        Anchor!.Orientation = (rotation * Turn).J;
        Anchor.Position = (Object.Position + rotation * offset).J;
    }

    /// <summary>Notes where it stands on its carrier, and whether this is new.</summary>
    private bool HasShifted()
    {
        var body = Carrier!.Object;
        var former = onCarrier;
        // For a rotation of length one the conjugate is the inverse.
        var back = Quaternion.Conjugate(body.Rotation);
        // On the body's own object the answer is known exactly, free of rounding from the world
        // and back.
        onCarrier = body == Object ? (offset, Turn)
            : (back * (Object.Position + Object.Rotation * offset - body.Position), back * Object.Rotation * Turn);
        // The limit is squared: 1e-10 means a shift of 0.01 mm. Abs is needed because q and -q are
        // the same turn.
        return Vector3.DistanceSquared(former.Position, onCarrier.Position) > 1e-10f
            || MathF.Abs(Quaternion.Dot(former.Rotation, onCarrier.Rotation)) < 1 - 1e-7f;
    }

    /// <summary>Where its parts stand in the world.</summary>
    internal (Vector3 Position, Quaternion Rotation) Pose
    {
        get
        {
            if (Anchor != null) return (Anchor.Position.V, Anchor.Orientation.Q);
            // Neither anchored nor carried, so just the object's own place is left to tell.
            if (Carrier == null) return (Object.Position, Object.Rotation);
            // The object may show a smoothed pose between two steps, so the body's own is taken.
            var (position, rotation) = Carrier.Exact;
            return (position + rotation * onCarrier.Position, rotation * onCarrier.Rotation);
        }
    }

    /// <summary>Without asking what is waiting.</summary>
    internal virtual Bounds BoundsNow
    {
        get
        {
            var (position, rotation) = Pose;
            if (Parts.Length == 0) return new(position, default);
            Bounds all = default;
            for (var i = 0; i < Parts.Length; i++)
            {
                Parts[i].CalculateBoundingBox(rotation.J, position.J, out var box);
                // The first box starts the union, or the default box would be drawn into it.
                if (i == 0) all = box.B;
                else all.Include(box.B);
            }
            return all;
        }
    }

    private protected virtual Vector3 FindClosest(Vector3 point)
    {
        var (position, rotation) = Pose;
        var closest = point;
        var least = float.MaxValue;
        foreach (var part in Parts)
        {
            // No distance means that the point is inside this part, so it is its own closest
            // point.
            if (!Jitter2.Collision.NarrowPhase.Distance(Jitter2.Collision.SupportPrimitives.CreatePoint(), part,
                    Quaternion.Identity.J, rotation.J, point.J, position.J, out _, out var there, out _, out var distance)) return point;
            if (distance < least)
            {
                closest = there.V;
                least = distance;
            }
        }
        // Without parts this is still the point that was asked about.
        return closest;
    }
}
