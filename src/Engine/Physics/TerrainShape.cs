using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Zumel.Engine;

/// <summary>The ground, solid all the way down. It follows the heights of its terrain by itself.</summary>
public class TerrainShape : Shape
{
    [Copied] public Terrain? Terrain { get; set { field = value; Reshape(); } }

    /// <summary>The height of what lies on it at a place, as snow; negative infinity for nothing. It holds up bodies with <see cref="Body.Soles"/>.</summary>
    public Func<Vector3, float>? Cover { get; set; }

    private GroundPart? ground;

    internal override bool IsMesh => true;
    internal override RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried) => [];

    private protected override void Enter()
    {
        if (Terrain == null) return;
        var solids = PhysicsWorld.In(isTrigger: false);
        Anchor = solids.CreateRigidBody();
        Anchor.MotionType = MotionType.Static;
        Anchor.Tag = this;
        ground = new(this, Terrain, Anchor);
        ground.UpdateWorldBoundingBox();
        solids.DynamicTree.AddProxy(ground, active: false);
    }

    private protected override void Leave()
    {
        if (ground != null) PhysicsWorld.In(isTrigger: false).DynamicTree.RemoveProxy(ground);
        ground = null;
        base.Leave();
    }

    internal override void Detach()
    {
        base.Detach();
        if (IsDead) Cover = null;               // it would keep its scene, long after that has gone
    }

    private protected override void PlaceAnchor() => Wake();

    /// <summary>After its heights changed: what lay on it looks again.</summary>
    public void Wake()
    {
        if (ground == null) return;
        ground.UpdateWorldBoundingBox();
        PhysicsWorld.In(isTrigger: false).DynamicTree.Update(ground);
    }

    /// <summary>Where its cover has risen or fallen, what lies there looks again: it would be held up for ever by what is gone.</summary>
    public void LetGo()
    {
        foreach (var body in PhysicsWorld.Bodies)
        {
            if (body.Soles == null || ground?.HasShifted(body) != true) continue;
            foreach (var shape in body.Shapes) PhysicsWorld.Contacts.Part(shape, this);
            body.Wake();
        }
    }

    /// <summary>How deep another shape would stand in the ground.</summary>
    internal float Depth(Shape other, Vector3 position, Quaternion rotation, out Vector3 normal)
    {
        var place = position + rotation * other.Offset;
        var turn = rotation * other.Turn;
        var deepest = 0f;
        normal = Terrain?.NormalAt(place) ?? Vector3.UnitY;
        if (Terrain == null || !Terrain.Contains(place)) return 0;
        foreach (var part in other.Parts)
        {
            part.SupportMap((Quaternion.Conjugate(turn) * -normal).J, out var tip);
            var lowest = place + turn * tip.V;
            deepest = MathF.Max(deepest, normal.Y * (Terrain.HeightAt(lowest) - lowest.Y));
        }
        return deepest;
    }

    internal override Bounds BoundsNow => ground?.WorldBoundingBox.B ?? new(Object.Position, default);

    private protected override Vector3 FindClosest(Vector3 point) => Terrain == null ? point : point with { Y = MathF.Min(point.Y, Terrain.HeightAt(point)) };
}
