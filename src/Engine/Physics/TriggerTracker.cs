using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

/// <summary>
/// Finds after each step who is in which trigger. Only what moved is looked at again;
/// who lies still, asleep or not, stays where he is.
/// </summary>
internal sealed class TriggerTracker
{
    private sealed class Stay
    {
        public Shape Trigger = null!;
        public Shape Other = null!;
        public int SeenAt;
        public bool IsTold;                     // that it entered
    }

    private readonly List<Shape> moved = [];
    private readonly List<Stay> stays = [];
    private readonly Stack<Stay> spare = [];
    private readonly Dictionary<(int, int), Stay> byPair = [];
    private readonly List<IDynamicTreeProxy> near = [];
    private int pass;

    public void Note(Shape shape)
    {
        if (shape.IsMoved || !shape.IsTrigger && shape.Carrier == null) return;
        shape.IsMoved = true;
        moved.Add(shape);
    }

    public void Tell()
    {
        pass++;
        for (var i = 0; i < moved.Count; i++)
        {
            var shape = moved[i];
            shape.IsMoved = false;
            shape.MovedAt = pass;
            if (shape.IsFound) Look(shape);
        }
        moved.Clear();
        for (var i = stays.Count - 1; i >= 0; i--) Tell(i);
    }

    private void Look(Shape shape)
    {
        var box = shape.BoundsNow.J;
        // A trigger looks for all that has a body; whatever has a body looks for triggers.
        if (shape.IsTrigger) Meet(shape, PhysicsWorld.In(isTrigger: false).DynamicTree, box);
        if (shape.Carrier != null || shape.IsTrigger) Meet(shape, PhysicsWorld.In(isTrigger: true).DynamicTree, box);
    }

    private void Meet(Shape shape, DynamicTree tree, Jitter2.LinearMath.JBoundingBox box)
    {
        near.Clear();
        tree.Query(near, box);
        foreach (var proxy in near)
        {
            var part = (IPart)proxy;
            var other = part.Owner;
            if (other == shape || !other.IsFound || other.Carrier == shape.Carrier) continue;
            if (!other.IsTrigger && other.Carrier == null) continue;
            if (shape.Ignored != null && shape.Ignored.Contains(other)) continue;
            if (proxy is RigidBodyShape solid && Overlap(shape, solid)) See(shape, other);
        }
    }

    private static bool Overlap(Shape shape, RigidBodyShape part)
    {
        var (position, rotation) = shape.Pose;
        foreach (var own in shape.Parts)
            if (NarrowPhase.Overlap(own, part, rotation.J, part.RigidBody.Orientation, position.J, part.RigidBody.Position)) return true;
        return false;
    }

    private void See(Shape shape, Shape other)
    {
        var (trigger, visitor) = shape.IsTrigger && !(other.IsTrigger && other.Id < shape.Id) ? (shape, other) : (other, shape);
        if (!byPair.TryGetValue((trigger.Id, visitor.Id), out var stay))
        {
            if (!spare.TryPop(out stay)) stay = new();
            stay.Trigger = trigger;
            stay.Other = visitor;
            stay.IsTold = false;
            byPair.Add((trigger.Id, visitor.Id), stay);
            stays.Add(stay);
        }
        stay.SeenAt = pass;
    }

    private void Tell(int index)
    {
        var stay = stays[index];
        var trigger = stay.Trigger;
        var other = stay.Other;
        var isOver = !trigger.IsFound || !other.IsFound || stay.SeenAt != pass && (trigger.MovedAt == pass || other.MovedAt == pass);
        if (isOver)
        {
            stays.RemoveAt(index);
            byPair.Remove((trigger.Id, other.Id));
        }
        var hook = isOver ? Hook.TriggerLeft : stay.IsTold ? Hook.TriggerInside : Hook.TriggerEntered;
        stay.IsTold = true;
        Tell(trigger, hook, other);
        Tell(other, hook, trigger);
        if (!isOver) return;
        stay.Trigger = stay.Other = null!;      // or it would keep their scene, long after that has gone
        spare.Push(stay);
    }

    private static void Tell(Shape shape, Hook hook, Shape other)
    {
        if (shape.IsDead) return;
        Hooks.Trigger(shape.Object, hook, other);
        if (shape.Carrier is { } body && body.Object != shape.Object) Hooks.Trigger(body.Object, hook, other);
    }

    public void Clear()
    {
        moved.Clear();
        stays.Clear();
        byPair.Clear();
    }
}
