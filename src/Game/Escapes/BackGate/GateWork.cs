namespace Zumel.Escape.BackGate;

/// <summary>
/// Something on the gate that gives way while the boy keeps at it with one tool. If he lets off, he begins anew; on Easy he goes on
/// where he stopped.
/// </summary>
public abstract class GateWork : InventoryUseTarget
{
    private const float Reach = 4.3f;               // m
    private const float EasyReach = 5.5f;           // m, from before the drift
    private const float ReachPlay = 0.1f;           // m more, once he has begun
    private const float ToolTipReach = 1.4f;        // m from his eye, as far as his arm is long

    private const string LetGoEarly = "Ещё не готово: держи дольше!";

    public BackGateEscape gate = null!;
    public float seconds = 4;

    protected PlayerInventory? worker;
    protected InventoryItem? tool;
    protected float elapsed;
    private float doneBefore;                       // share of the work

    public bool Completed { get; protected set; }

    /// <summary>He has tried it, and may think that it is done.</summary>
    public bool IsBegun { get; private set; }

    protected float FarthestReach => ToolReach + ReachPlay;

    /// <summary>From farther off a tool would look too big for its part.</summary>
    private float ToolReach => HandInteraction && Patience.IsEasy ? EasyReach : Reach;

    protected bool working => worker != null;
    protected bool IsInPlay => IsActive && gate is { Alive: true, Escaped: false };

    public override float InteractionDistance => Reach;
    public override bool ShowsProgress => working;
    public override float Progress => Math.Clamp(elapsed / seconds, 0, 1);

    /// <summary>How far his tool is on its way to the part and back: it starts in his hand each time.</summary>
    protected float Motion => Maths.Unlerp(doneBefore, 1, Progress);

    public override string GetInteractionVerb(PlayerInventory inventory) => ActionLabel;

    /// <summary>He could begin at once, with what he has in his hand.</summary>
    public bool IsReadyFor(PlayerInventory boy) => Available && RequiresHold && HoverRequirement(boy) == "";

    /// <summary>He could work on it if he looked straight at it.</summary>
    /// <param name="hasTool">That fits.</param>
    public bool IsInReach(Vector3 eye, bool hasTool = false) =>
        Need<Shape>().Bounds.DistanceTo(eye) < (working ? FarthestReach : hasTool ? ToolReach : Reach);

    /// <summary>Once he has begun, he may look anywhere on the gate.</summary>
    public override bool IsLookedAt(PlayerInventory inventory, float distance) =>
        base.IsLookedAt(inventory, distance) || inventory.InteractionTarget == this;

    /// <summary>
    /// Where the tip of his tool goes to meet this point of the gate. From too far off it stops on the way, at arm's length: to his eye
    /// both are in one place.
    /// </summary>
    public Vector3 TipFor(Vector3 point)
    {
        var eye = worker!.View!.Object.Position;
        var share = MathF.Min(1, ToolTipReach / Vector3.Distance(eye, point));
        return Vector3.Lerp(eye, point, share);
    }

    protected void BeginWork(PlayerInventory inventory)
    {
        worker = inventory;
        tool = inventory.SelectedItem;
        doneBefore = Progress;
        IsBegun = true;
    }

    protected override void Frame()
    {
        if (worker == null) return;
        if (worker is not { Alive: true, IsInteractHeld: true } || worker.SelectedItem != tool || !worker.IsLookingAt(this, FarthestReach))
        {
            var hasLetGo = worker is { Alive: true, CanControl: true, IsInteractHeld: false };
            if (hasLetGo) worker.ShowNotice(LetGoEarly, PlayerInventory.NoticeSeconds);
            Cancel();
            return;
        }
        gate.RecordGateWork(worker);
        Work(worker);
        if (elapsed < seconds) return;
        Completed = true;
        Finish(worker);
        EndWork();
        elapsed = 0;
    }

    protected override void Disabled()
    {
        Cancel();
        base.Disabled();
    }

    protected void Cancel()
    {
        if (!working) return;
        if (!Patience.IsEasy) elapsed = 0;
        Undo();
        EndWork();
    }

    private void EndWork()
    {
        worker = null;
        tool = null;
    }

    /// <summary>The father has mended it.</summary>
    protected void Restore()
    {
        Cancel();
        Completed = false;
        IsBegun = false;
        elapsed = 0;
    }

    /// <summary>One frame of it; counts <see cref="elapsed"/> on.</summary>
    protected abstract void Work(PlayerInventory boy);

    protected abstract void Finish(PlayerInventory boy);

    /// <summary>Puts the tool back into his hand, and the part as far back as <see cref="Progress"/> says.</summary>
    protected abstract void Undo();
}
