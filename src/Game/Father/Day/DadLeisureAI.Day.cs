namespace Zumel.Leisure;

/// <summary>His day as others see it, how they may change it, and its figures.</summary>
public partial class DadLeisureAI
{
    // Seconds.
    public float initialHomeMinimumSeconds = 40;
    public float firstGarageVisitSeconds = 120;
    public float maximumGarageInterval = 210;
    public float snowNeglectGraceSeconds = 90;

    // Factors while he is in a hurry.
    public float angryActivityDurationMultiplier = 0.55f;
    public float angryTravelSpeedMultiplier = 1.35f;
    public float angryRoutineAnimationMultiplier = 1.2f;

    /// <summary>He does nothing but <see cref="testActivity"/>.</summary>
    public bool forceTestActivity;
    public DadActivityKind testActivity = DadActivityKind.LaptopTanks;

    internal DadActivityStation? activeStation;
    internal float activityTimeLeft;

    public DadActivityKind CurrentActivity { get; internal set; }
    public bool HasCurrentActivity => activeStation.Alive;
    public float SecondsLeft => activityTimeLeft;

    /// <summary>Why he could not get somewhere; empty when all is well.</summary>
    public string lastNavigationError { get; internal set; } = "";

    /// <summary>Told after each visit that got to its place.</summary>
    public Signal<DadActivityKind> ActivityCompleted { get; } = new();

    /// <summary>Counts those visits.</summary>
    public int CompletedActivityVersion { get; internal set; }

    /// <summary>His day begins now: the peace of the opening and all waiting count from here.</summary>
    public void InitializeCareRoutine()
    {
        Opening.careRoutineBegan = Time.Now;
        Mood.UpdateCareMoodState();
    }

    /// <summary>He does this next, as soon as he can leave what he is doing.</summary>
    public void RequestActivity(DadActivityKind kind)
    {
        Schedule.requested = kind;
        Schedule.pendingRestart = true;
    }

    public void TestTV() => RequestActivity(DadActivityKind.Television);
    public void TestPC() => RequestActivity(DadActivityKind.LaptopTanks);
    public void TestSoup() => RequestActivity(DadActivityKind.Borscht);
    public void TestSkewer() => RequestActivity(DadActivityKind.Shashlik);
    public void TestGarage() => RequestActivity(DadActivityKind.GarageRepair);
    public void TestBath() => RequestActivity(DadActivityKind.Bath);

    /// <summary>From now on he does nothing else.</summary>
    public void RunTestActivity()
    {
        forceTestActivity = true;
        RequestActivity(testActivity);
    }

    /// <summary>He chooses for himself again.</summary>
    public void ResumeSchedule()
    {
        forceTestActivity = false;
        Schedule.requested = null;
        Schedule.pendingRestart = true;
    }
}
