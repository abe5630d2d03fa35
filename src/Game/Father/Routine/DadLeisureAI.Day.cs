namespace Zumel.Leisure;

/// <summary>His day as others see it, and how they may change it.</summary>
public partial class DadLeisureAI
{
    public bool forceTestActivity;
    public DadActivityKind testActivity = DadActivityKind.LaptopTanks;

    /// <summary>Told after each visit that got to its place.</summary>
    public Signal<DadActivityKind> ActivityCompleted { get; } = new();

    public bool IsWatchingTelevision => Phase == DadPhase.Resting && currentActivity == DadActivityKind.Television;
    public bool IsTelevisionSeatOccupied => Busy == DadBusy.Home && currentActivity == DadActivityKind.Television && Body.Seated;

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

    /// <summary>He has sat down on a cushion that makes a noise.</summary>
    public void ReactToWhoopeeCushion()
    {
        ReportMood(MoodEventKind.WhoopeeCushion);
        Television.View.MindCushion();
    }
}
