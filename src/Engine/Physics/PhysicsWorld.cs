using Jitter2;
using Jitter2.Dynamics;

namespace Zumel.Engine;

/// <summary>
/// The library's worlds: one of solid things, and one that never moves for the triggers, so that solid things need not
/// look at them. What changed by hand waits here until somebody asks or the next step comes.
/// </summary>
internal static class PhysicsWorld
{
    private const int Substeps = 2;             // at steps of 20 ms things would sink into each other
    private const float Deepest = -100;         // m: what falls below is lost and rests

    private static World? solids;
    private static World? triggers;

    public static readonly List<Shape> Waiting = [];
    public static readonly List<Shape> ShapesBelow = [];
    public static readonly List<Body> WaitingBodies = [];
    public static readonly List<Body> Bodies = [];
    public static readonly List<Rope> Ropes = [];
    public static readonly ContactTracker Contacts = new();
    public static readonly TriggerTracker Triggers = new();

    /// <summary>The body that is writing its pose into its object.</summary>
    public static Body? Writer;

    public static World Solids => solids ??= MakeSolids();
    private static World TriggerWorld => triggers ??= new();

    public static World In(bool isTrigger) => isTrigger ? TriggerWorld : Solids;
    public static World In(RigidBody anchor) => anchor.World;

    private static World MakeSolids() => new()
    {
        SubstepCount = Substeps,
        Gravity = Physics.Gravity.J,
        BroadPhaseFilter = new PairFilter(),
        SolveMode = SolveMode.Deterministic,        // the same seed plays the same game, whichever thread is first
    };

    public static void SetGravity(Vector3 gravity)
    {
        if (solids != null) solids.Gravity = gravity.J;
    }

    public static void CatchUp()
    {
        while (Waiting.Count > 0 || WaitingBodies.Count > 0)
        {
            for (var i = 0; i < Waiting.Count; i++) Waiting[i].CatchUp();
            Waiting.Clear();
            for (var i = 0; i < WaitingBodies.Count; i++) WaitingBodies[i].CatchUp();
            WaitingBodies.Clear();
        }
    }

    public static void BeforeHooks()
    {
        foreach (var body in Bodies) if (body.IsSmooth) body.ShowExact();
    }

    public static void Step()
    {
        CatchUp();
        foreach (var body in Bodies) body.BeforeStep();
        foreach (var rope in Ropes) rope.Pull();
        Solids.Step(Time.Step, multiThread: false);
        for (var i = 0; i < Bodies.Count; i++) Bodies[i].AfterStep();
        CatchUp();
        for (var i = 0; i < Bodies.Count; i++) if (Bodies[i].StaysOutOfWalls) Bodies[i].KeepOutOfWalls();
        Triggers.Tell();
        Contacts.Tell();
        DropLost();
    }

    public static void ShowBetween(float share)
    {
        foreach (var body in Bodies) if (body.IsSmooth) body.ShowBetween(share);
    }

    private static void DropLost()
    {
        for (var i = Bodies.Count - 1; i >= 0; i--)
            if (Bodies[i] is { IsKinematic: false, IsAsleep: false } body && !(body.Exact.Position.Y > Deepest))
            {
                Log.Warn("It fell out of the world.", body);
                body.Sleep();
            }
    }

    public static void Clear()
    {
        Waiting.Clear();
        ShapesBelow.Clear();
        WaitingBodies.Clear();
        Bodies.Clear();
        Ropes.Clear();
        Contacts.Clear();
        Triggers.Clear();
        solids?.Dispose();
        triggers?.Dispose();
        solids = null;
        triggers = null;
        Writer = null;
    }
}
