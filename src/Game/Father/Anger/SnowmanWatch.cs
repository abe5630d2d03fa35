namespace Zumel.Leisure;

/// <summary>He will not have the boy playing at snowmen: when he sees him roll or build, he comes, once for each go.</summary>
internal sealed class SnowmanWatch(DadLeisureAI dad)
{
    private const float LookEvery = 0.18f;              // seconds
    private const float SightRange = 22;                // m
    private const float WorkSeconds = 0.65f;            // after adding a piece the boy still counts as building

    private double nextMischiefScan;
    private bool noticedRollingSession;

    public void UpdateObservedSnowRolling()
    {
        if (Time.Now < nextMischiefScan || Controller.instance is not { } boy) return;
        if (boy.Get<SnowmanActivity>() is not { IsActive: true } work) return;
        nextMischiefScan = Time.Now + LookEvery;
        var ball = work is { Mode: SnowmanActivity.ActivityMode.Rolling, CanOperate: true } ? work.Draft : null;
        var isBuilding = work.Mode == SnowmanActivity.ActivityMode.Placement || Time.Since(work.Inventory.LastSnowmanWorkAt) < WorkSeconds;
        if (ball == null && !isBuilding) noticedRollingSession = false;
        else if (!noticedRollingSession && dad.CanNoticeMischief && (SeesBoy(boy) || ball != null && SeesBall(ball)))
            noticedRollingSession = dad.ReceiveProvocation(boy.Object, dad.eventsVoice.rolling, why: Grievance.AtSnowman);
    }

    private bool SeesBoy(Controller boy) =>
        dad.SeesMischiefPoint(boy.Object.Position + Vector3.Up * DadSenses.BoyChest, boy.Object, SightRange);
    private bool SeesBall(SnowRollingBall ball) =>
        dad.SeesMischiefPoint(ball.Object.Position + Vector3.Up * (0.4f * ball.Radius), ball.Object, SightRange);
}
