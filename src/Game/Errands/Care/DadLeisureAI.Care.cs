using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>Errands: how he calls the boy for one, and what he does about one that was refused.</summary>
public partial class DadLeisureAI
{
    public bool CallingForHelp => Voice.CallingForHelp;

    /// <summary>A care item changes hands.</summary>
    public bool CareDeliveryBusy => false;

    /// <summary>An errand keeps him at his visit, whatever the clock or a request says.</summary>
    internal bool HoldForCareTask => CareDeliveryBusy;

    public void CallForHelp(CareTaskKind kind)
    {
        var bank = kind switch
        {
            CareTaskKind.Remote => eventsVoice.askRemote,
            CareTaskKind.Virus => eventsVoice.askVirus,
            CareTaskKind.Towel => eventsVoice.askTowel,
            CareTaskKind.ToiletPaper => eventsVoice.askPaper,
            _ => null,
        };
        if (bank != null) Voice.CallForHelp(bank);
    }

    public void CallForHelp(DadPhraseBank bank, SoundClip? instead = null) => Voice.CallForHelp(bank, instead);
    public void PlayHelpRefusal() => Voice.CallForHelp(eventsVoice.refused.clips.Length > 0 ? eventsVoice.refused : criticalReactions);
    public void EndHelpCall() => Voice.EndHelpCall();

    /// <summary>The boy refused an errand, or let it lie: his father sets off to find him.</summary>
    public bool StartCareComplaint(Vector3 knownPoint, bool declined) => Complaint.Start(knownPoint, declined);
    public void SootheCareComplaint() => Complaint.Soothe();
    public void AcknowledgeCare(Vector3 playerPoint, bool towel) => Complaint.Acknowledge();
    public Vector3 RefusalSearchPoint(Vector3 fallback) => Complaint.SearchPoint(fallback);
}
