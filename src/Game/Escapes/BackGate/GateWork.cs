namespace Zumel.Escape.BackGate;

/// <summary>Something on the gate that gives way while the boy keeps at it with one tool. If he lets off, he begins anew.</summary>
public abstract class GateWork : InventoryUseTarget
{
    private const float Reach = 4.3f;               // m
    private const float ReachPlay = 0.1f;           // m more, once he has begun
    private const float ToolTipReach = 1.4f;        // m from his eye, as far as his arm is long
    protected const float PitchSpread = 0.08f;      // no two strokes sound alike

    public BackGateEscape gate = null!;
    public float seconds = 4;

    protected PlayerInventory? worker;
    protected InventoryItem? tool;
    protected float elapsed;

    public bool Completed { get; protected set; }

    protected bool working => worker != null;
    protected bool IsInPlay => IsActive && gate is { Alive: true, Escaped: false };

    public override float InteractionDistance => Reach;
    public override bool ShowsProgress => working;
    public override float Progress => Math.Clamp(elapsed / seconds, 0, 1);
    public override string GetInteractionVerb(PlayerInventory inventory) => ActionLabel;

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
    }

    protected override void Frame()
    {
        if (worker == null) return;
        if (worker is not { Alive: true, IsInteractHeld: true } || worker.SelectedItem != tool || !worker.IsLookingAt(this, Reach + ReachPlay))
        {
            Cancel();
            return;
        }
        gate.RecordGateWork(worker);
        Work(worker);
        if (elapsed < seconds) return;
        Completed = true;
        Finish(worker);
        EndWork();
    }

    protected override void Disabled()
    {
        Cancel();
        base.Disabled();
    }

    protected void Cancel()
    {
        if (!working) return;
        Undo();
        EndWork();
    }

    private void EndWork()
    {
        worker = null;
        tool = null;
        elapsed = 0;
    }

    /// <summary>The father has mended it.</summary>
    protected void Restore()
    {
        Cancel();
        Completed = false;
    }

    /// <summary>One frame of it; counts <see cref="elapsed"/> on.</summary>
    protected abstract void Work(PlayerInventory boy);

    protected abstract void Finish(PlayerInventory boy);

    /// <summary>Puts part and tool back as they were before he began.</summary>
    protected abstract void Undo();
}
