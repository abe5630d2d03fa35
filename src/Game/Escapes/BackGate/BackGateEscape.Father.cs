namespace Zumel.Escape.BackGate;

// What the father hears and sees of the work, and what he nails up again.
public partial class BackGateEscape
{
    private const float WorkPause = 0.6f;           // s: after a longer one the work counts as begun anew
    private const float LookEverySeconds = 0.15f;
    private const float BoyChest = 1.35f;           // m above his feet
    private const float MuffledShare = 0.35f;       // of a noise's range, behind a wall
    private const float CrowbarHeardChance = 0.5f;
    private const float InsideDistance = 4;         // m
    private const float ShutShare = 0.03f;          // of the door's swing

    public DadLeisureAI? dad;
    public SceneObject? insidePoint;                // where he comes to look
    public float noticeDistance = 22;               // m
    public float nearbyNoticeDistance = 5.5f;       // m from the gate, within which an idle boy is suspect too
    public float noticeCooldown = 12;               // s
    public float hearingCooldown = 7;               // s
    public float repairChance = 0.75f;
    public int boardsRestoredPerCapture = 1;
    public int wiresRestoredPerCapture = 1;

    private int tamperingRevision;
    private int noticedRevision;
    private double lastWorkingAt = -100;
    private double nextHeard;
    private double nextAwareness;
    private double nextNotice;

    // Of the chase that began at the gate.
    private bool gateChasePending;
    private int capturesAtNotice;
    private bool hasCaughtBoy;
    private bool? willRepair;                       // unknown until it is over

    public bool GateChasePending => gateChasePending;
    public int TamperingRevision => tamperingRevision;

    private Vector3 InspectionPoint => insidePoint.IfAlive?.Position ?? Object.Position - Object.Forward * InsideDistance;

    /// <summary>Told in every frame of work.</summary>
    public void RecordGateWork(PlayerInventory? inventory)
    {
        if (inventory is not { Alive: true, CanControl: true } || escaped) return;
        if (Time.Since(lastWorkingAt) > WorkPause) RecordTampering();
        lastWorkingAt = Time.Now;
    }

    public void Working(PlayerInventory? inventory) => RecordGateWork(inventory);

    public void RecordTampering() => tamperingRevision++;

    public void Noise(Vector3 point, float range)
    {
        if (!dad.Alive || Time.Now < nextHeard || escaped) return;
        var distance = Vector3.Distance(point, dad.Eye);
        if (distance > range || distance > range * MuffledShare && IsMuffled(point)) return;
        CallFather(crowbar: false);
    }

    private bool IsMuffled(Vector3 point)
    {
        foreach (var hit in Physics.Between(point, dad!.Eye))
        {
            var met = hit.Shape.Object;
            if (!met.IsBelow(Object) && !met.IsBelow(dad!.Object) && met.Above<Controller>() == null) return true;
        }
        return false;
    }

    /// <summary>This one carries through the whole estate.</summary>
    public void CrowbarNoise()
    {
        if (!dad.Alive || escaped || gateChasePending || dad.Is(DadBusy.GateInspection)) return;
        if (Dice.Game.Chance(CrowbarHeardChance)) CallFather(crowbar: true);
    }

    private void CallFather(bool crowbar)
    {
        if (dad!.InvestigateBackGate(InspectionPoint, crowbar)) nextHeard = Time.Now + hearingCooldown;
    }

    private void UpdateGateAwareness()
    {
        if (!DifficultyManager.PlayerThreatsAllowed || Time.Scale <= 0 || !dad.Alive) return;
        if (gateChasePending) FollowChase(dad, GameRunState.Active);
        else LookForWorker(dad, GameRunState.Active);
    }

    private void LookForWorker(DadLeisureAI father, GameRunState? run)
    {
        if (noticedRevision >= tamperingRevision || Time.Now < nextAwareness || Time.Now < nextNotice) return;
        if (run is { IsFinished: true } or { CaptureInProgress: true }) return;
        nextAwareness = Time.Now + LookEverySeconds;
        if (player is not { Alive: true, AcceptsGameplayInput: true, Object: var boy } || !father.CanNoticeGateWorker) return;

        var isSuspect = BoysPlace.Length() <= nearbyNoticeDistance || Time.Since(lastWorkingAt) < WorkPause;
        var chest = boy.Position + Vector3.Up * BoyChest;
        if (!isSuspect || !father.SeesMischiefPoint(chest, boy, noticeDistance, difficultyAdjusted: true)) return;
        if (!father.CatchGateWorker(boy, report: true)) return;

        gateChasePending = true;
        willRepair = null;
        noticedRevision = tamperingRevision;
        capturesAtNotice = run?.Captures ?? 0;
    }

    private void FollowChase(DadLeisureAI father, GameRunState? run)
    {
        hasCaughtBoy |= run != null ? run.Captures > capturesAtNotice : father.IsSlapping;
        if (father.Is(DadBusy.Angry) || father.IsSlapping || run is { CaptureInProgress: true }) return;

        var mayRepair = DifficultyManager.GateRepairAllowed && hasCaughtBoy && run is not { IsDefeated: true };
        willRepair ??= mayRepair && Dice.Game.Chance(repairChance);
        if (willRepair.Value && !TryRepair()) return;

        gateChasePending = false;
        hasCaughtBoy = false;
        noticedRevision = tamperingRevision;
        nextNotice = Time.Now + noticeCooldown;
    }

    /// <summary>False as long as the boy is outside, or the door is not shut.</summary>
    private bool TryRepair()
    {
        if (IsBoyOutside) return false;
        door.IfAlive?.Close();
        if (door is { Alive: true, OpenFraction: > ShutShare }) return false;
        RestoreSomeObstacles();
        return true;
    }

    public void RestoreSomeObstacles()
    {
        var loosened = boards.Where(board => board.Alive && (board.Completed || board.fasteners.Any(nail => nail.Completed)));
        foreach (var board in loosened.OrderByDescending(board => board.Completed).Take(boardsRestoredPerCapture)) board.RestoreObstacle();

        var cut = wires.Where(wire => wire is { Alive: true, Completed: true }).ToList();
        for (var i = 0; i < wiresRestoredPerCapture && cut.Count > 0; i++)
        {
            var wire = Dice.Game.Pick(cut);
            wire.RestoreObstacle();
            cut.Remove(wire);
        }
    }
}
