namespace Zumel.Escape.BackGate;

/// <summary>One obstacle of the back gate, or its door.</summary>
[Order(FrameOrder.BoysWork)]
public class BackGatePart : GateWork
{
    private const float BellNoiseRange = 32;        // m
    private const float PulseSeconds = 0.85f;
    private const float SoundSeconds = 1.1f;
    private const float RubSeconds = 0.95f;         // of one push of the hand
    private const float MoveSeconds = 0.65f;        // of a board
    private const float WorkVolume = 0.35f;
    private const float FinishVolume = 0.5f;
    private const float RingVolume = 0.65f;
    private const float WrappedHertz = 1200;        // above it the rag swallows the bell
    private const int Drops = 3;
    private const int Crumbs = 6;

    // Shares of the work.
    private const float DripsAt = 0.48f;
    private const float TippedAt = 0.22f;
    private const float RightedFrom = 0.82f;
    private const float MostTipped = 0.7f;      // share of a full pour: lifted to the bolt, the pail would be in the way of his arm

    private static readonly Vector3 wireContact = new(0, 0, -0.108f);
    private static readonly Vector3 hingeContact = new(0, 0.035f, -0.02f);
    private static readonly Vector3 rub = new(0, 0.012f, 0.05f);

    public GatePartKind kind;
    public GateNail[] fasteners = [];               // a board that has nails is worked only through them
    public SoundClip? workSound;
    public SoundClip? finishSound;
    public SceneObject? movingVisual;
    public Vector3 removedPosition;                 // where a board comes to lie, in its parent
    public Vector3 removedEuler;
    public SceneObject? completedVisual;
    public SceneObject? secondaryCompletedVisual;   // for a wire: its look while it is whole
    public Particles? actionParticles;

    private GateToolContactMotion? contactMotion;
    private GateThawVisual? thaw;
    private Speaker sound = null!;
    private SceneObject? held;
    private Vector3 heldPos;
    private Quaternion heldRot;
    private Vector3 startPos;
    private Quaternion startRot;
    private double removedAt = -1;
    private double nextPulse;
    private double nextSound;
    private bool emitted;

    private bool IsHandle => kind == GatePartKind.Door || kind == GatePartKind.Bolt && gate.BoltThawed;
    private bool IsNailed => kind == GatePartKind.Board && fasteners.Length > 0;

    public override AimTurn AimTurn => AimTurn.GateBoard;
    public override bool HandInteraction => kind is GatePartKind.Bell or GatePartKind.Door;
    public override bool RequiresHold => !IsHandle;
    public override bool Available => IsInPlay && !IsNailed && (!Completed || kind is GatePartKind.Bolt or GatePartKind.Door);

    public override string ActionLabel => kind switch
    {
        _ when IsHandle => gate.door is { Alive: true, IsOpen: true } ? "Закрыть" : "Открыть",
        GatePartKind.Wire => "Перекусить",
        GatePartKind.Bolt => "Отогреть",
        GatePartKind.Hinge => "Смазать",
        _ => "Снять",
    };

    public override string HoverRequirement(PlayerInventory inventory) =>
        working ? "" : IsHandle ? gate.RequirementForDoor(inventory) : gate.Requirement(this, inventory);

    /// <summary>All of a nailed board means the nail that he is drawing, or else the nearest that still holds.</summary>
    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        if (found != null || !IsNailed || hit?.Object != Object || distance > InteractionDistance) return found;
        var (eye, look) = inventory.View!.CenterRay();
        var least = float.PositiveInfinity;
        foreach (var nail in fasteners)
        {
            if (!nail.Available) continue;
            if (nail.ShowsProgress) return nail;
            var apart = Vector3.Distance(nail.Object.Position, eye + look * distance);
            if (apart >= least) continue;
            found = nail;
            least = apart;
        }
        return found;
    }

    protected override void Created()
    {
        contactMotion = Get<GateToolContactMotion>();
        if (kind is GatePartKind.Wire or GatePartKind.Hinge)
            contactMotion ??= Object.Add(new GateToolContactMotion { localContact = kind == GatePartKind.Wire ? wireContact : hingeContact });
        thaw = Get<GateThawVisual>();
        movingVisual ??= Object;
        startPos = movingVisual.LocalPosition;
        startRot = movingVisual.LocalRotation;
        sound = Get<Speaker>() ?? Object.Add(new Speaker { Near = 1, Far = 24 });
    }

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true }) return false;
        if (IsHandle) return gate.Toggle(inventory, out message);
        message = gate.Requirement(this, inventory);
        if (message != "")
        {
            if (kind == GatePartKind.Board) gate.RingIfBelled();
            return false;
        }
        if (working) return true;

        BeginWork(inventory);
        emitted = false;
        nextPulse = 0;
        nextSound = 0;
        held = inventory.HeldVisual;
        heldPos = held?.LocalPosition ?? default;
        heldRot = held?.LocalRotation ?? default;
        contactMotion?.Begin(this, held);
        thaw?.Begin(inventory);
        return true;
    }

    public void Ring()
    {
        sound.PlayOnce(finishSound, RingVolume);
        gate.Noise(Object.Position, BellNoiseRange);
    }

    protected override void Frame()
    {
        if (removedAt >= 0) Move();
        base.Frame();
    }

    /// <summary>It falls off, or rises back to its place and is solid again.</summary>
    private void Move()
    {
        var moved = Maths.Smooth(Time.Since(removedAt) / MoveSeconds);
        var share = Completed ? moved : 1 - moved;
        movingVisual!.LocalPosition = Vector3.Lerp(startPos, removedPosition, share);
        movingVisual.LocalRotation = Quaternion.Slerp(startRot, Rotation.Euler(removedEuler), share);
        if (moved < 1) return;
        removedAt = -1;
        Get<Shape>()?.IsEnabled = !Completed;
    }

    protected override void Work(PlayerInventory boy)
    {
        elapsed += Time.Delta;
        contactMotion?.SetProgress(Progress);
        thaw?.SetProgress(Progress);
        if (kind == GatePartKind.Wire && Progress >= GateToolContactMotion.JawsShutAt) ShowDone(true);
        if (kind == GatePartKind.Hinge && Progress > DripsAt && !emitted)
        {
            emitted = true;
            actionParticles.IfAlive?.Emit(Drops);
        }
        if (Time.Now >= nextPulse && kind is GatePartKind.Bell or GatePartKind.Board)
        {
            nextPulse = Time.Now + PulseSeconds;
            boy.PlayHeldItemAction(tool);
        }
        if (Time.Now < nextSound) return;
        nextSound = Time.Now + SoundSeconds;
        sound.PlayVaried(workSound, WorkVolume, PitchSpread);
        if (kind == GatePartKind.Board) gate.CrowbarNoise();
    }

    /// <summary>Moves the tool, where no contact motion does.</summary>
    protected override void LateFrame()
    {
        if (!held.Alive || contactMotion is { Active: true }) return;
        if (held.Get<HeldBucket>() is { } bucket)
        {
            var tipped = Maths.Unlerp(0, TippedAt, Progress) * (1 - Maths.Unlerp(RightedFrom, 1, Progress));
            bucket.Tilt(tipped * MostTipped);
            thaw?.AlignPouringBucket(held, tipped);
            return;
        }
        var push = 0.5f - 0.5f * MathF.Cos(MathF.Tau * elapsed / RubSeconds);
        held.LocalPosition = heldPos + rub * push;
        held.LocalRotation = heldRot * Rotation.Euler(-12 * push, 0, kind == GatePartKind.Board ? 5 * push : 0);
    }

    protected override void Finish(PlayerInventory boy)
    {
        ReturnTool();
        gate.Finish(this, boy);
        thaw?.Stop(cancelled: false);
        GiveWay();
    }

    /// <summary>Told by each nail that comes out.</summary>
    public void FreeBoard()
    {
        if (!IsNailed || Completed || !Array.TrueForAll(fasteners, nail => nail.Completed)) return;
        Completed = true;
        GiveWay();
        gate.CrowbarNoise();
    }

    private void GiveWay()
    {
        if (kind == GatePartKind.Bell) sound.LowPass = WrappedHertz;
        sound.PlayOnce(finishSound, FinishVolume);
        if (kind != GatePartKind.Hinge) actionParticles.IfAlive?.Emit(Crumbs);
        if (kind == GatePartKind.Board) removedAt = Time.Now;
        ShowDone(true);
        if (kind == GatePartKind.Bolt) return;      // from now on it is the door's handle
        foreach (var shape in AllBelow<Shape>()) shape.IsEnabled = false;
    }

    /// <summary>Bell and wire vanish; what takes their place lies beside them.</summary>
    private void ShowDone(bool isDone)
    {
        if (kind is GatePartKind.Bell or GatePartKind.Wire) Below<MeshVisual>(inactiveToo: true)?.IsEnabled = !isDone;
        completedVisual.IfAlive?.IsEnabled = isDone;
        secondaryCompletedVisual.IfAlive?.IsEnabled = kind == GatePartKind.Wire ? !isDone : isDone;
    }

    protected override void Undo()
    {
        if (kind == GatePartKind.Wire) ShowDone(false);
        thaw.IfAlive?.Stop(cancelled: true);
        ReturnTool();
        sound.IfAlive?.Stop();
    }

    private void ReturnTool()
    {
        contactMotion.IfAlive?.End();
        if (held.Alive)
        {
            held.Get<HeldBucket>()?.Tilt(0);
            held.LocalPosition = heldPos;
            held.LocalRotation = heldRot;
        }
        held = null;
    }

    /// <summary>The father puts a board or a wire back.</summary>
    public void RestoreObstacle()
    {
        if (kind is not (GatePartKind.Board or GatePartKind.Wire)) return;
        if (kind == GatePartKind.Board && Completed) removedAt = Time.Now;
        else Get<Shape>()?.IsEnabled = true;
        Restore();
        ShowDone(false);
        foreach (var nail in fasteners) nail.Refasten();
    }
}
