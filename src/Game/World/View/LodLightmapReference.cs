namespace Zumel.Rendering;

/// <summary>
/// Keeps a building at its finest level while the eye is near, and gives its stand-ins for the distance the same baked light.
/// The engine's own far versions need no such care: they belong to the same visual.
/// </summary>
public class LodLightmapReference : Component
{
    private const float Slack = 2;              // m farther until it lets go, so that nothing flickers
    private const string BakedLight = GroundSnowBakedReceiver.UseGroundLighting;

    public Visual? source;
    public float nearDetailDistance = 8;        // m
    public Visual[] receivers = [];

    private DetailGroup? group;
    private bool nearForced;

    public bool IsNearForced => nearForced;
    public Visual? Source => source;
    public Visual[] Receivers => receivers;

    public void Configure(Visual near, Visual[] far)
    {
        source = near;
        receivers = far;
        RefreshNow();
    }

    public void RefreshNow()
    {
        if (!source.Alive) return;
        foreach (var receiver in receivers)
        {
            var light = source.Own.Get(BakedLight);
            if (receiver.Alive && receiver.Own.Get(BakedLight) != light) receiver.Own.Set(BakedLight, light.X);
        }
    }

    protected override void Enabled() => RefreshNow();

    protected override void LateFrame()
    {
        RefreshNow();
        group ??= Get<DetailGroup>();
        if (!source.Alive || group is not { IsActive: true }) return;
        var limit = nearForced ? nearDetailDistance + Slack : nearDetailDistance;
        Force(Camera.Main is { } view && source.Bounds.DistanceTo(view.Object.Position) < limit);
    }

    protected override void Disabled() => Force(false);

    private void Force(bool isNear)
    {
        if (isNear == nearForced) return;
        nearForced = isNear;
        group.IfAlive?.ForcedLevel = isNear ? 0 : -1;
    }
}
