using Jitter2.LinearMath;

namespace Zumel.Engine;

/// <summary>Ties the body on its object to another with a springy rope. Between its two lengths it hangs loose.</summary>
public class Rope : Component
{
    [Copied] public Body? To { get; set; }
    /// <summary>Its ends, each in the space of its own body's object.</summary>
    [Copied] public Vector3 Anchor { get; set; }
    [Copied] public Vector3 ToAnchor { get; set; }
    [Copied] public float MinLength { get; set; }
    [Copied] public float MaxLength { get; set; }
    /// <summary>Newtons for each metre too much, and for each metre a second.</summary>
    [Copied] public float Spring { get; set; } = 95;
    [Copied] public float Damper { get; set; } = 14;

    private Body? body;

    internal override void Attach()
    {
        body = Get<Body>();
        PhysicsWorld.Ropes.Add(this);
    }

    internal override void Detach() => PhysicsWorld.Ropes.Remove(this);

    /// <summary>Pulls at both ends for one step. Stiff ropes and light things don't make it shake.</summary>
    internal void Pull()
    {
        if (body?.Solid is not { } near || To?.Solid is not { } far) return;
        var from = End(body, Anchor);
        var to = End(To, ToAnchor);
        var length = Vector3.Distance(from, to);
        var excess = length > MaxLength ? length - MaxLength : length < MinLength ? length - MinLength : 0;
        if (excess == 0 || length < 1e-4f) return;

        var way = (to - from) / length;
        var stiffness = Damper + Time.Step * Spring;
        if (stiffness <= 0) return;
        var softness = 1 / (Time.Step * stiffness);
        var speed = Vector3.Dot(VelocityAt(far, to) - VelocityAt(near, from), way);
        var give = GiveAt(near, from, way) + GiveAt(far, to, way);
        if (give <= 0) return;                  // neither end can move
        var pull = (speed + excess * Spring / stiffness) / (give + softness) * way;
        if (!body.IsKinematic) near.ApplyImpulse(pull.J, from.J);
        if (!To.IsKinematic) far.ApplyImpulse((-pull).J, to.J);
    }

    private static Vector3 End(Body body, Vector3 anchor)
    {
        var (position, rotation) = body.Exact;
        return position + rotation * (body.Object.WorldScale * anchor);
    }

    private static Vector3 VelocityAt(Jitter2.Dynamics.RigidBody solid, Vector3 point) =>
        solid.Velocity.V + Vector3.Cross(solid.AngularVelocity.V, point - solid.Position.V);

    /// <summary>How much faster a point gets along a way by a pull of one newton second.</summary>
    private static float GiveAt(Jitter2.Dynamics.RigidBody solid, Vector3 point, Vector3 way)
    {
        if (solid.MotionType != Jitter2.Dynamics.MotionType.Dynamic) return 0;
        var arm = Vector3.Cross(point - solid.Position.V, way);
        var turn = JVector.Transform(arm.J, solid.Data.InverseInertiaWorld).V;
        return 1 / solid.Mass + Vector3.Dot(arm, turn);
    }
}
