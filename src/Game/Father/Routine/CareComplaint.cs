using Zumel.Hiding;

namespace Zumel.Leisure;

/// <summary>The boy let him down with an errand: he comes to say so. It is shorter than real anger and ends as soon as the errand is done.</summary>
internal sealed class CareComplaint(DadLeisureAI dad)
{
    private const float PeaceAfterwards = 20, Thanks = 20;

    public bool careComplaintActive, issuingCareComplaint;
    public Vector3 careComplaintSearchPoint;
    public double careGraceUntil;

    /// <summary>Said no to, he comes at once; forgotten, he is too busy when he hunts the boy anyway.</summary>
    public bool Begin(Vector3 known, bool declined)
    {
        if (!dad.CanReactToMischief || !declined && (dad.Mood.careMoodHunting || dad.Opening.InInitialPeace)) return false;
        (careComplaintSearchPoint, careComplaintActive, issuingCareComplaint) = (known, true, true);
        careComplaintActive = dad.ReceiveProvocation(Controller.instance?.Object, dad.eventsVoice.late, playResponse: !declined);
        issuingCareComplaint = false;
        return careComplaintActive;
    }

    public void Soothe()
    {
        if (!careComplaintActive || dad.Mood.careMoodHunting) return;
        careComplaintActive = false;
        dad.Anger.CalmDown();
        dad.MoodPursuit.nextMoodPursuit = careGraceUntil = Time.Now + PeaceAfterwards;
    }

    public void Acknowledge() => dad.Mood.Director?.AddTemporaryIrritation(-Thanks);

    /// <summary>Where he would look for the boy.</summary>
    public static Vector3 SearchPoint(Vector3 otherwise) =>
        Controller.instance is { } boy && !WardrobeHideSpot.IsHidden(boy) ? boy.Object.Position : otherwise;
}
