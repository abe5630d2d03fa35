namespace Zumel.Leisure;

/// <summary>His ears and eyes for the back gate.</summary>
public partial class DadLeisureAI
{
    private const float GateSightRange = 20;            // m
    private const float WarnsAhead = 20;                // m of his way: about eight seconds
    private const float WarnsAgainAfter = 15;           // s

    private double warnedGateWorker = double.NegativeInfinity;

    internal GateInspection GateInspection => field ??= new(this);

    public bool IsInspectingBackGate => Is(DadBusy.GateInspection);

    /// <summary>Once he has come to look, the peace of the opening no longer shields the boy.</summary>
    public bool CanNoticeGateWorker => CanReactToMischief && (!Opening.InInitialPeace || IsInspectingBackGate);

    /// <summary>True when he sets off to look.</summary>
    public bool InvestigateBackGate(Vector3 point, bool crowbar)
    {
        if (!GateInspection.Begin(point, crowbar)) return false;
        warnedGateWorker = Time.Now;
        return true;
    }

    public bool SeesGateWorker(SceneObject? worker) =>
        worker.Alive && SeesMischiefPoint(worker.Position + Vector3.Up * DadSenses.BoyChest, worker, GateSightRange);

    /// <summary>He only walks by, and the boy may still get away in time.</summary>
    internal void WarnGateWorker(Vector3 chest, SceneObject worker, float range)
    {
        if (HuntsOnSight) range = MathF.Max(range, MoodPursuit.SightRange);
        var isWarned = IsInspectingBackGate || Time.Since(warnedGateWorker) < WarnsAgainAfter;
        if (isWarned || !Senses.WillSee(chest, worker, range, WarnsAhead)) return;
        warnedGateWorker = Time.Now;
        Reproach.Warn("Вуня вот-вот увидит тебя у калитки. Спрячься!");
    }

    public bool CatchGateWorker(SceneObject? worker, bool report)
    {
        if (!CanNoticeGateWorker || !ReceiveProvocation(worker, eventsVoice.gate, why: Grievance.AtGate)) return false;
        if (report) ReportMood(MoodEventKind.GateEscapeAttempt);
        return true;
    }
}
