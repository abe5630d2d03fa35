using Zumel.Hiding;

namespace Zumel.Leisure;

/// <summary>The boy let him down with an errand: he comes to say so. It is shorter than real anger and ends as soon as the errand is done.</summary>
internal sealed class CareComplaint(DadLeisureAI dad)
{
    private const float Seconds = 12, PeaceAfterwards = 20, Thanks = 20;

    public bool IsActive => dad.aggressive && dad.Anger.IsComplaint;

    /// <summary>Said no to, he comes at once; forgotten, he is too busy when he hunts the boy anyway.</summary>
    public bool Begin(Vector3 known, bool declined) =>
        dad.Anger.CanReact && (declined || !dad.Mood.careMoodHunting && !dad.Opening.InInitialPeace)
        && dad.Anger.Provoke(Controller.instance?.Object, dad.eventsVoice.late, speaks: !declined, from: known, complaintSeconds: Seconds);

    public void Soothe()
    {
        if (!IsActive || dad.Mood.careMoodHunting) return;
        dad.Anger.CalmDown();
        dad.MoodPursuit.LeaveAlone(PeaceAfterwards);
    }

    public void Acknowledge() => dad.Mood.Director?.AddTemporaryIrritation(-Thanks);

    /// <summary>Where he would look for the boy.</summary>
    public static Vector3 SearchPoint(Vector3 otherwise) =>
        Controller.instance is { } boy && !WardrobeHideSpot.IsHidden(boy) ? boy.Object.Position : otherwise;
}
