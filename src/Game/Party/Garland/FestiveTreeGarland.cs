namespace Zumel.Decor;

/// <summary>The clock by which the garlands below it twinkle. It stands still in a pause.</summary>
public class FestiveTreeGarland : Component
{
    public const string Clock = "_GarlandTime";
    public const float Stopped = -1;

    private List<Visual> targets = [];

    protected override void Enabled() =>
        targets = AllBelow<Visual>(inactiveToo: true).FindAll(visual => visual.Materials.Any(material => material.Values.Has(Clock)));

    protected override void Frame() => SetClock((float)Time.Now);
    protected override void Disabled() => SetClock(Stopped);

    public void SetClock(float value)
    {
        foreach (var target in targets) target.IfAlive?.Own.Set(Clock, value);
    }
}
