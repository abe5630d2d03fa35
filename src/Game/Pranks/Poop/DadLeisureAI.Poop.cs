namespace Zumel.Leisure;

/// <summary>A find from the outhouse has hit him.</summary>
public partial class DadLeisureAI
{
    private const float PoopRageSeconds = 6;
    private const float PoopRageFadeSeconds = 0.2f;

    private double poopRageUntil = double.NegativeInfinity;

    /// <summary>Only the first hit of a run costs mood.</summary>
    public bool PoopMoodApplied { get; private set; }

    /// <summary>It stains him in any case; false when it can't make him angry now.</summary>
    public bool ReceivePoop(Vector3 point, Vector3 incoming, SceneObject? thrower)
    {
        Get<PoopClothingStains>()?.Add(animator, point, incoming);
        if (IsSlapping || !ReceiveItemProvocation(thrower)) return false;
        if (PoopMoodApplied) return true;
        PoopMoodApplied = true;
        ReportMood(MoodEventKind.PoopHit);
        poopRageUntil = Time.Now + PoopRageSeconds;
        return true;
    }

    private void UpdatePoopRage()
    {
        var secondsLeft = -Time.Since(poopRageUntil);
        if (secondsLeft <= 0 || IsSlapping || Is(DadBusy.SpoiledSoup)) return;
        Face.Wear(Slap.Pose.slapExpression, secondsLeft / PoopRageFadeSeconds);
    }
}
