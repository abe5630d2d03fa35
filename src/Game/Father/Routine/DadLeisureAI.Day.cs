namespace Zumel.Leisure;

/// <summary>His day as others see it, and how they may change it.</summary>
public partial class DadLeisureAI
{
    public bool forceTestActivity;
    public DadActivityKind testActivity = DadActivityKind.LaptopTanks;

    /// <summary>Told after each visit that got to its place.</summary>
    public Signal<DadActivityKind> ActivityCompleted { get; } = new();

    /// <summary>He does this next, as soon as he can leave what he is doing.</summary>
    public void RequestActivity(DadActivityKind kind) => Schedule.requested = kind == activeStation.IfAlive?.activity ? null : kind;

    /// <summary>From now on he does nothing else.</summary>
    public void RunTestActivity()
    {
        forceTestActivity = true;
        RequestActivity(testActivity);
    }

    public void ResumeSchedule()
    {
        forceTestActivity = false;
        Schedule.requested = null;
    }
}
