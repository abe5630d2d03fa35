using Zumel.Snowman;

namespace Zumel.Leisure;

/// <summary>A boy who builds a snowman while the paths lie deep in snow: each time he sees him at it once, and comes.</summary>
internal sealed class SnowmanWatch(DadLeisureAI dad)
{
    private const float LookEvery = 0.18f;
    private const float Range = 22;
    private const float WorkSeconds = 0.65f;

    private double nextMischiefScan;
    private bool noticedRollingSession;

    public void UpdateObservedSnowRolling()
    {
        if (Time.Now < nextMischiefScan || Controller.instance is not { } boy || boy.Get<SnowmanActivity>() is not { IsActive: true } work) return;
        nextMischiefScan = Time.Now + LookEvery;
        var ball = work is { Mode: SnowmanActivity.ActivityMode.Rolling, CanOperate: true } ? work.Draft : null;
        var isBuilding = work.Mode == SnowmanActivity.ActivityMode.Placement || Time.Since(work.Inventory.LastSnowmanWorkAt) < WorkSeconds;
        if (ball == null && !isBuilding) noticedRollingSession = false;
        else if (!noticedRollingSession && dad.CanNoticeMischief && (SeesBoy(boy) || ball != null && SeesBall(ball)))
            noticedRollingSession = dad.ReceiveProvocation(boy.Object, dad.eventsVoice.rolling);
    }

    private bool SeesBoy(Controller boy) => dad.SeesMischiefPoint(boy.Object.Position + Vector3.Up * DadSenses.BoyChest, boy.Object, Range);
    private bool SeesBall(SnowRollingBall ball) => dad.SeesMischiefPoint(ball.Object.Position + Vector3.Up * (0.4f * ball.Radius), ball.Object, Range);
}
