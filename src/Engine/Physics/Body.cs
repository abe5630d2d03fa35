using System.Runtime.CompilerServices;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Zumel.Engine;

/// <summary>Carries the shapes on its object and below. Dynamic: it falls and is pushed; kinematic: it goes where it is told.</summary>
public partial class Body : Component
{
    private const float LeastMass = 0.001f;     // kg
    private const float SmallSize = 0.6f;       // m: what is smaller slips through boards unless it takes care
    private const int UsualContacts = 8;

    [Copied] public float Mass { get; set { field = value; Reshape(); } } = 1;
    [Copied] public float Damping { get; set; }
    [Copied] public float AngularDamping { get; set; }
    [Copied] public float MaxAngularSpeed { get; set; } = 16;
    [Copied] public bool HasGravity { get; set { field = value; if (solid != null) solid.AffectedByGravity = value; } } = true;
    /// <summary>Drawn between the physics steps.</summary>
    [Copied] public bool IsSmooth { get; set; }
    /// <summary>Never passes through thin things.</summary>
    [Copied] public bool IsFast { get; set { field = value; SetCare(); } }

    /// <summary>Capsules on it are never pushed through a wall, whatever comes at them.</summary>
    [Copied] public bool StaysOutOfWalls { get; set; }

    /// <summary>It lies about, and holds up nobody who stays out of walls.</summary>
    [Copied] public bool GivesWay { get; set; }

    /// <summary>
    /// Where it may touch the ground, seen from its object. With such points it lies along a terrain and what covers that, and neither
    /// slides nor rolls down; with an empty list it rests on its lowest point, as a ball does; without one it meets the bare terrain.
    /// </summary>
    [Copied] public Vector3[]? Soles { get; set; }

    [Copied]
    public bool IsKinematic
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (solid == null) return;
            solid.MotionType = value ? MotionType.Kinematic : MotionType.Dynamic;
            target = null;
            solid.Velocity = default;
            solid.AngularVelocity = default;
            Wake();
        }
    }

    /// <summary>Off: touches nothing, and nobody finds it.</summary>
    [Copied]
    public bool Collides
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (solid == null) return;
            foreach (var shape in Shapes) PhysicsWorld.Contacts.Forget(shape);
            Wake();
        }
    } = true;

    [Copied]
    public BodyLock Locks
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (solid != null) solid.AllowedMotion = Free;
        }
    }

    internal readonly List<Shape> Shapes = [];      // without triggers

    private RigidBody? solid;
    private Vector3 center;                     // of mass, from the object
    private Vector3 velocity;                   // until there is a solid
    private Vector3 angularVelocity;            // until there is a solid
    private float extent;
    private bool isWaiting;
    private bool isReshaped;
    private (Vector3 Position, Quaternion Rotation)? target;

    /// <summary>Metres a second; ignored while kinematic.</summary>
    public Vector3 Velocity
    {
        get => solid?.Velocity.V ?? velocity;
        set
        {
            if (solid == null) velocity = value;
            else if (!IsKinematic) solid.Velocity = value.J;
        }
    }

    /// <summary>Radians a second about each axis.</summary>
    public Vector3 AngularVelocity
    {
        get => solid?.AngularVelocity.V ?? angularVelocity;
        set
        {
            if (solid == null) angularVelocity = value;
            else if (!IsKinematic) solid.AngularVelocity = value.J;
        }
    }

    /// <summary>For this step, whatever the mass.</summary>
    public void Accelerate(Vector3 acceleration) => Velocity += acceleration * Time.Step;

    /// <summary>Kinematic: there at the end of the step, pushing others.</summary>
    public void MoveTo(Vector3 position)
    {
        if (solid == null || !IsKinematic) Position = position;
        else target = (position, target?.Rotation ?? Rotation);
    }

    public void TurnTo(Quaternion rotation)
    {
        if (solid == null || !IsKinematic) Rotation = rotation;
        else target = (target?.Position ?? Position, Quaternion.Normalize(rotation));
    }

    public bool IsAsleep => solid is { IsActive: false };
    public void Sleep() => solid?.SetActivationState(false);
    public void Wake() => solid?.SetActivationState(true);

    internal RigidBody? Solid => solid;

    // Some turns alone are held back by us: the library's friction goes wrong when it does.
    private MotionAxes Free
    {
        get
        {
            var free = MotionAxes.All;
            if (Locks.HasFlag(BodyLock.MoveX)) free &= ~MotionAxes.LinearX;
            if (Locks.HasFlag(BodyLock.MoveY)) free &= ~MotionAxes.LinearY;
            if (Locks.HasFlag(BodyLock.MoveZ)) free &= ~MotionAxes.LinearZ;
            return Locks.HasFlag(BodyLock.Turn) ? free & ~MotionAxes.Angular : free;
        }
    }

    internal override void Attach()
    {
        solid = PhysicsWorld.Solids.CreateRigidBody();
        solid.Tag = this;
        solid.MotionType = IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        solid.AffectedByGravity = HasGravity;
        solid.AllowedMotion = Free;
        solid.Damping = (0, 0);
        PhysicsWorld.Contacts.Watch(solid);
        ContactsOf(solid).EnsureCapacity(UsualContacts);
        center = default;
        TakeStand();
        if (!IsKinematic)
        {
            solid.Velocity = velocity.J;
            solid.AngularVelocity = angularVelocity.J;
        }
        velocity = default;
        angularVelocity = default;
        PhysicsWorld.Bodies.Add(this);
        GatherShapes();
        Reshape();
    }

    /// <summary>The library would make room for contacts only when it lands: flying snow would leave garbage in every other frame.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    private static extern ref HashSet<Arbiter> ContactsOf(RigidBody solid);

    internal override void Detach()
    {
        foreach (var shape in Shapes) PhysicsWorld.Contacts.Forget(shape);
        PhysicsWorld.Solids.Remove(solid!);
        PhysicsWorld.Bodies.Remove(this);
        solid = null;
        target = null;
        GatherShapes();
    }

    /// <summary>The shapes below look for their carrier again.</summary>
    private void GatherShapes()
    {
        if (Object.IsDead) return;
        foreach (var shape in Object.AllBelow(into: PhysicsWorld.ShapesBelow)) shape.Wait();
    }

    internal override void Moved()
    {
        if (PhysicsWorld.Writer != this) Wait();
    }

    internal void Reshape()
    {
        if (solid == null) return;
        isReshaped = true;
        Wait();
    }

    private void Wait()
    {
        if (isWaiting) return;
        isWaiting = true;
        PhysicsWorld.WaitingBodies.Add(this);
    }

    internal void CatchUp()
    {
        isWaiting = false;
        if (solid == null) return;
        FollowObject();
        if (isReshaped) Rebuild();
    }

    /// <summary>Puts the parts together about their common centre of mass.</summary>
    private void Rebuild()
    {
        isReshaped = false;
        var exact = Exact;
        solid!.ClearShapes(MassInertiaUpdateMode.Preserve);
        center = FindCenter();
        foreach (var shape in Shapes)
        {
            var (position, rotation) = shape.OnCarrier;
            foreach (var part in shape.Parts)
                solid.AddShape(IsCentral(position - center, rotation) ? part : new ShiftedPart(shape, part, position - center, rotation),
                    MassInertiaUpdateMode.Preserve);
        }
        try { solid.SetMassInertia(MathF.Max(LeastMass, Mass)); }
        catch (ArgumentException) { solid.SetMassInertia(JSymmetricMatrix.Identity, MathF.Max(LeastMass, Mass)); }     // flat as a sheet
        PlaceSolid(exact.Position, exact.Rotation);
        SetCare();
        foreach (var shape in Shapes) PhysicsWorld.Triggers.Note(shape);
    }

    private static bool IsCentral(Vector3 shift, Quaternion turn) => shift.LengthSquared() < 1e-10f && MathF.Abs(turn.W) > 1 - 1e-7f;

    private Vector3 FindCenter()
    {
        var sum = Vector3.Zero;
        var mass = 0f;
        var size = 0f;
        foreach (var shape in Shapes)
        {
            var (position, rotation) = shape.OnCarrier;
            foreach (var part in shape.Parts)
            {
                part.CalculateMassInertia(out _, out var middle, out var weight);
                sum += weight * (position + rotation * middle.V);
                mass += weight;
                part.CalculateBoundingBox(JQuaternion.Identity, default, out var box);
                size = MathF.Max(size, (box.Max - box.Min).V.Length());
            }
        }
        extent = size;
        return mass > 0 ? sum / mass : Vector3.Zero;
    }

    private void SetCare()
    {
        if (solid != null) solid.EnableCcd = IsFast || extent < SmallSize;
    }
}
