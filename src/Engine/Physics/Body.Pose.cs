using Jitter2.Dynamics;

namespace Zumel.Engine;

// The solid's pose is the truth, the object's what is drawn. What code writes into the object is taken over
// before anybody asks or steps: only the half that was written, so that the other keeps its smooth way.
public partial class Body
{
    private const float Still = 1e-7f;
    private const float CoreShare = 0.5f;       // of its radius, which no wall may reach

    private (Vector3 Position, Quaternion Rotation) former;          // a step ago
    private (Vector3 Position, Quaternion Rotation) shown;           // as last written to the object
    private (Vector3 Position, Quaternion Rotation) shownLocal;

    /// <summary>Exact, also between steps, when the object is where it is drawn.</summary>
    public Vector3 Position
    {
        get
        {
            if (solid == null) return Object.Position;
            if (isWaiting) FollowObject();
            return Exact.Position;
        }
        set
        {
            if (solid == null) { Object.Position = value; return; }
            if (isWaiting) FollowObject();
            var rotation = Exact.Rotation;
            PlaceSolid(value, rotation);
            former.Position = value;
            Show(value, shown.Rotation);
        }
    }

    public Quaternion Rotation
    {
        get
        {
            if (solid == null) return Object.Rotation;
            if (isWaiting) FollowObject();
            return Exact.Rotation;
        }
        set
        {
            if (solid == null) { Object.Rotation = value; return; }
            if (isWaiting) FollowObject();
            var rotation = Quaternion.Normalize(value);
            PlaceSolid(Exact.Position, rotation);
            former.Rotation = rotation;
            Show(shown.Position, rotation);
        }
    }

    internal (Vector3 Position, Quaternion Rotation) Exact
    {
        get
        {
            var rotation = solid!.Orientation.Q;
            return (solid.Position.V - rotation * center, rotation);
        }
    }

    private void PlaceSolid(Vector3 position, Quaternion rotation)
    {
        solid!.Orientation = rotation.J;
        solid.Position = (position + rotation * center).J;
        foreach (var shape in Shapes) PhysicsWorld.Triggers.Note(shape);
    }

    /// <summary>Begins where the object stands.</summary>
    private void TakeStand()
    {
        shown = former = (Object.Position, Object.Rotation);
        shownLocal = (Object.LocalPosition, Object.LocalRotation);
        PlaceSolid(shown.Position, shown.Rotation);
    }

    private void FollowObject()
    {
        var position = Object.Position;
        var rotation = Object.Rotation;
        if (!IsKinematic && Object.LocalPosition == shownLocal.Position && Object.LocalRotation == shownLocal.Rotation)
        {
            if (position != shown.Position || rotation != shown.Rotation) Show(shown.Position, shown.Rotation);     // only its parent went away
            return;
        }
        var exact = Exact;
        if (position != shown.Position) exact.Position = former.Position = position;
        if (rotation != shown.Rotation) exact.Rotation = former.Rotation = rotation;
        if (position != shown.Position || rotation != shown.Rotation) PlaceSolid(exact.Position, exact.Rotation);
        NoteShown();
    }

    private void Show(Vector3 position, Quaternion rotation)
    {
        PhysicsWorld.Writer = this;
        Object.Place(position, rotation);
        PhysicsWorld.Writer = null;
        NoteShown();
    }

    private void NoteShown()
    {
        shown = (Object.Position, Object.Rotation);
        shownLocal = (Object.LocalPosition, Object.LocalRotation);
        foreach (var shape in Shapes) _ = shape.Object.Position;    // read, so that the next change is told
    }

    /// <summary>Before the hooks of a step: the object is exactly where its body is.</summary>
    internal void ShowExact()
    {
        if (isWaiting) FollowObject();
        var exact = Exact;
        if (exact != shown) Show(exact.Position, exact.Rotation);
    }

    internal void BeforeStep()
    {
        former = Exact;
        if (IsKinematic)
        {
            if (target is not { } goal) return;
            var way = goal.Position + goal.Rotation * center - solid!.Position.V;
            var turn = goal.Rotation * Quaternion.Conjugate(former.Rotation);
            solid.Velocity = (way / Time.Step).J;
            solid.AngularVelocity = (SpinOf(turn) / Time.Step).J;
            return;
        }
        if (!solid!.IsActive) return;
        // Written past the library's own setters: those would keep it awake.
        if (Damping > 0) solid.Data.Velocity *= MathF.Max(0, 1 - Damping * Time.Step);
        var spin = FreeTurn * solid.AngularVelocity.V * MathF.Max(0, 1 - AngularDamping * Time.Step);
        var speed = spin.Length();
        if (speed > MaxAngularSpeed) spin *= MaxAngularSpeed / speed;
        solid.Data.AngularVelocity = spin.J;
    }

    internal void AfterStep()
    {
        if (target is { } goal)
        {
            target = null;
            solid!.Velocity = default;
            solid.AngularVelocity = default;
            solid.Data.Orientation = goal.Rotation.J;       // without the rounding of the way there
            solid.Data.Position = (goal.Position + goal.Rotation * center).J;
        }
        else if (solid!.IsActive && (Locks & BodyLock.Turn) != BodyLock.Turn) HoldTurn(solid);
        var exact = Exact;
        if (exact == shown) return;
        foreach (var shape in Shapes) PhysicsWorld.Triggers.Note(shape);
        Show(exact.Position, exact.Rotation);
    }

    /// <summary>A bounce may spin it faster than it can, and about axes that are held.</summary>
    private void HoldTurn(RigidBody solid)
    {
        var turn = FreeTurn * SpinOf(solid.Orientation.Q * Quaternion.Conjugate(former.Rotation));
        var angle = turn.Length();
        var most = MaxAngularSpeed * Time.Step;
        if (!HoldsSomeTurns && angle <= most) return;
        solid.Data.Orientation = (Engine.Rotation.About(turn, MathF.Min(angle, most) * 180 / MathF.PI) * former.Rotation).J;
    }

    /// <summary>Something that comes at it may press it into a wall. Then it goes back to where it was a step ago.</summary>
    internal void KeepOutOfWalls()
    {
        if (IsKinematic || former.Position == Exact.Position || !IsPressedIntoWall()) return;
        var place = Exact;
        PlaceSolid(former.Position, place.Rotation);
        if (IsPressedIntoWall())                        // somebody has put it there
        {
            PlaceSolid(place.Position, place.Rotation);
            return;
        }
        Velocity = default;
        Show(former.Position, place.Rotation);
    }

    private bool IsPressedIntoWall()
    {
        foreach (var shape in Shapes)
            if (shape is CapsuleShape capsule && capsule.IsPressedIntoWall(CoreShare)) return true;
        return false;
    }

    private bool HoldsSomeTurns => (Locks & BodyLock.Turn) is not (BodyLock.None or BodyLock.Turn);

    /// <summary>1 for each axis about which it may turn.</summary>
    private Vector3 FreeTurn => new((Locks & BodyLock.TurnX) != 0 ? 0 : 1, (Locks & BodyLock.TurnY) != 0 ? 0 : 1, (Locks & BodyLock.TurnZ) != 0 ? 0 : 1);

    /// <summary>Between two steps.</summary>
    internal void ShowBetween(float share)
    {
        if (isWaiting) FollowObject();
        var exact = Exact;
        if (exact == former && exact == shown) return;
        Show(Vector3.Lerp(former.Position, exact.Position, share), Quaternion.Slerp(former.Rotation, exact.Rotation, share));
    }

    /// <summary>The axis times the angle in radians, the short way round.</summary>
    private static Vector3 SpinOf(Quaternion turn)
    {
        var axis = new Vector3(turn.X, turn.Y, turn.Z) * (turn.W < 0 ? -1 : 1);
        var sin = axis.Length();
        return sin < Still ? 2 * axis : axis * (2 * MathF.Atan2(sin, MathF.Abs(turn.W)) / sin);
    }
}
