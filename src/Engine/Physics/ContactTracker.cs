using Jitter2.Dynamics;

namespace Zumel.Engine;

/// <summary>Notes in a step who began to touch whom, and tells it afterwards: the game may then change whatever it likes.</summary>
internal sealed class ContactTracker
{
    /// <summary>A pair of shapes that came together, once however many parts of them meet.</summary>
    private sealed class Meeting
    {
        public Shape A = null!;
        public Shape B = null!;
        public Vector3 Velocity;                // of B, seen from A
        public readonly List<(Vector3 Point, Vector3 Normal)> Points = [];      // normals towards A
    }

    /// <summary>Steps for which a pair may lose touch and still be the same meeting: what falls fast is held back just before it arrives.</summary>
    private const int Patience = 5;
    private const int UsualPairs = 500;         // room made for them, so that snow that lands leaves no garbage

    private readonly Dictionary<(int, int), (int Parts, int PartedAt)> touching = new(UsualPairs);     // parts in contact, by the shapes' ids
    private readonly Queue<((int, int) Pair, int At)> parted = new(UsualPairs);
    private int step;
    private readonly List<Meeting> meetings = [];
    private readonly Stack<Meeting> spare = [];
    private readonly List<Arbiter> over = [];   // while they are ended
    private readonly Action<Arbiter> begin;
    private readonly Action<Arbiter> end;

    public ContactTracker()
    {
        begin = Begin;
        end = End;
    }

    public void Watch(RigidBody solid)
    {
        solid.BeginCollide += begin;
        solid.EndCollide += end;
    }

    private void Begin(Arbiter arbiter)
    {
        var (a, b) = OwnersOf(arbiter);
        if (a == null || b == null) return;
        ref var data = ref arbiter.Handle.Data;
        data.Friction = MathF.Min(a.Friction, b.Friction);
        data.Restitution = MathF.Max(a.Bounce, b.Bounce);

        var key = KeyOf(a, b);
        var isKnown = touching.TryGetValue(key, out var pair);
        touching[key] = pair with { Parts = pair.Parts + 1 };
        if (!isKnown && (Listens(a) || Listens(b))) meetings.Add(Describe(a, b, arbiter));
    }

    private void End(Arbiter arbiter)
    {
        var (a, b) = OwnersOf(arbiter);
        if (a == null || b == null) return;
        var key = KeyOf(a, b);
        if (!touching.TryGetValue(key, out var pair) || pair.Parts == 0) return;
        touching[key] = (pair.Parts - 1, step);
        if (pair.Parts == 1) parted.Enqueue((key, step));
    }

    private void ForgetParted()
    {
        step++;
        while (parted.TryPeek(out var old) && old.At < step - Patience)
        {
            parted.Dequeue();
            if (touching.TryGetValue(old.Pair, out var pair) && pair == (0, old.At)) touching.Remove(old.Pair);
        }
    }

    private Meeting Describe(Shape a, Shape b, Arbiter arbiter)
    {
        var meeting = spare.TryPop(out var old) ? old : new Meeting();
        meeting.A = a;
        meeting.B = b;
        meeting.Velocity = arbiter.Body2.Velocity.V - arbiter.Body1.Velocity.V;
        meeting.Points.Clear();
        ref var data = ref arbiter.Handle.Data;
        var from = arbiter.Body1.Position.V;
        Add(meeting, data.UsageMask & ContactData.MaskContact0, from, data.Contact0);
        Add(meeting, data.UsageMask & ContactData.MaskContact1, from, data.Contact1);
        Add(meeting, data.UsageMask & ContactData.MaskContact2, from, data.Contact2);
        Add(meeting, data.UsageMask & ContactData.MaskContact3, from, data.Contact3);
        meeting.Points.Reverse();               // the library adds the deepest last
        if (meeting.Points.Count == 0) meeting.Points.Add((from, Vector3.UnitY));
        return meeting;
    }

    private static void Add(Meeting meeting, uint used, Vector3 from, in ContactData.Contact contact)
    {
        if (used != 0) meeting.Points.Add((from + contact.RelativePosition1.V, -contact.Normal.V));
    }

    public void Tell()
    {
        ForgetParted();
        for (var i = 0; i < meetings.Count; i++)
        {
            var meeting = meetings[i];
            var a = meeting.A;
            var b = meeting.B;
            Tell(a, new(a, b, meeting.Velocity, new(meeting.Points)));
            for (var j = 0; j < meeting.Points.Count; j++) meeting.Points[j] = (meeting.Points[j].Point, -meeting.Points[j].Normal);
            Tell(b, new(b, a, -meeting.Velocity, new(meeting.Points)));
            meeting.A = meeting.B = null!;          // or it would keep their scene, long after that has gone
            spare.Push(meeting);
        }
        meetings.Clear();
    }

    private static void Tell(Shape shape, Contact contact)
    {
        if (shape.IsDead) return;
        Hooks.Touched(shape.Object, contact);
        if (shape.Carrier is { } body && body.Object != shape.Object) Hooks.Touched(body.Object, contact);
    }

    private static bool Listens(Shape shape) => Listens(shape.Object) || shape.Carrier != null && Listens(shape.Carrier.Object);

    private static bool Listens(SceneObject at)
    {
        foreach (var component in at.Components)
            if ((component.Traits.Overrides & Hook.Touched) != 0) return true;
        return false;
    }

    /// <summary>Ends the contacts of a shape with another, or with all.</summary>
    public void Part(Shape shape, Shape? other)
    {
        if ((shape.Carrier?.Solid ?? shape.Anchor) is not { } solid || shape.IsTrigger) return;
        foreach (var arbiter in solid.Contacts)
        {
            var (a, b) = OwnersOf(arbiter);
            if ((a == shape || b == shape) && (other == null || a == other || b == other)) over.Add(arbiter);
        }
        foreach (var arbiter in over)
        {
            var (a, b) = OwnersOf(arbiter);
            if (a != null && b != null) touching.Remove(KeyOf(a, b));
            arbiter.Body1.World.Remove(arbiter);
        }
        over.Clear();
    }

    public void Forget(Shape shape) => Part(shape, null);

    public void Clear()
    {
        touching.Clear();
        parted.Clear();
        meetings.Clear();
    }

    private static (int, int) KeyOf(Shape a, Shape b) => a.Id < b.Id ? (a.Id, b.Id) : (b.Id, a.Id);

    private static (Shape? A, Shape? B) OwnersOf(Arbiter arbiter)
    {
        var key = arbiter.Handle.Data.Key;
        return (OwnerOf(arbiter.Body1, key.Key1), OwnerOf(arbiter.Body2, key.Key2));
    }

    private static Shape? OwnerOf(RigidBody solid, ulong part)
    {
        if (solid.Tag is Shape shape) return shape;
        var parts = solid.Shapes;
        for (var i = 0; i < parts.Count; i++)
            if (parts[i].ShapeId == part) return ((IPart)parts[i]).Owner;
        return null;
    }
}
