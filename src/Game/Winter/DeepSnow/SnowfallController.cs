namespace DynamicSnowSystem;

/// <summary>Lets snow build up slowly on fields and roofs.</summary>
public class SnowfallController : Component
{
    public List<SnowSurface> surfaces = [];
    public List<SnowAccumulationReceiver> receivers = [];
    public float accumulationPerSecond = 0.008f;    // share of the deepest snow
    public float updateInterval = 0.75f;            // s
    public bool autoFindSurfaces = true;

    private float timer;

    protected override void FirstFrame()
    {
        if (!autoFindSurfaces) return;
        surfaces = Scenes.FindAll<SnowSurface>();
        receivers = Scenes.FindAll<SnowAccumulationReceiver>();
    }

    protected override void Frame()
    {
        timer += Time.Delta;
        if (timer < updateInterval) return;
        var amount = timer * accumulationPerSecond;
        timer = 0;
        foreach (var surface in surfaces) surface.IfAlive?.AddGlobalSnow(amount);
        foreach (var receiver in receivers) receiver.IfAlive?.AccumulateSnow(amount);
    }
}
