namespace Zumel.Leisure;

/// <summary>His ears and eyes for the back gate.</summary>
public partial class DadLeisureAI
{
    private const float GateSightRange = 20;            // m

    internal GateInspection GateInspection => field ??= new(this);

    /// <summary>Once he has come to look, the peace of the opening no longer shields the boy.</summary>
    public bool CanNoticeGateWorker => CanReactToMischief && (!Opening.InInitialPeace || Is(DadBusy.GateInspection));

    /// <summary>True when he sets off to look.</summary>
    public bool InvestigateBackGate(Vector3 point, bool crowbar) => GateInspection.Begin(point, crowbar);

    public bool SeesGateWorker(SceneObject? worker) =>
        worker.Alive && SeesMischiefPoint(worker.Position + Vector3.Up * DadSenses.BoyChest, worker, GateSightRange);

    public bool CatchGateWorker(SceneObject? worker, bool report)
    {
        if (!CanNoticeGateWorker || !ReceiveProvocation(worker, eventsVoice.gate, why: Grievance.AtGate)) return false;
        if (report) ReportMood(MoodEventKind.GateEscapeAttempt);
        return true;
    }
}
