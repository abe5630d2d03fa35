namespace Zumel.Leisure;

/// <summary>What he feels like doing next.</summary>
internal sealed class DadChoice(DadLeisureAI dad)
{
    private readonly HashSet<DadActivityKind> careCycleVisits = [];     // done since he began his round anew
    private readonly Dictionary<DadActivityKind, double> careLastStarted = [];
    private int prioritySoupBatch = -1;                                     // the pot that he last set out for

    /// <summary>The usual seconds between two visits of this kind. Waiting times are compared in this unit.</summary>
    private static float Interval(DadActivityKind kind) => kind switch
    {
        DadActivityKind.Borscht or DadActivityKind.Shashlik => 80,
        DadActivityKind.Bath => 100,
        _ => 180,
    };

    /// <summary>The first wish that can be met.</summary>
    public DadActivityStation? Choose() => dad.forceTestActivity
        ? Requested() ?? MeddledLaptop() ?? TestStation()
        : Requested() ?? dad.Opening.Choose() ?? PrioritySoup() ?? MeddledLaptop() ?? ChooseCareRoutine();

    /// <summary>Soup is waiting for him, and he thinks of nothing else.</summary>
    public bool IsSoupDue => ChooseOpeningMeal() != null || PrioritySoup() != null;

    public DadActivityStation? ChooseOpeningMeal() =>
        dad.Opening.IsMealDue && dad.CareSoup is { Available: true } ? CareStation(DadActivityKind.Borscht) : null;

    /// <summary>Each fresh pot draws him once, before anything else.</summary>
    private DadActivityStation? PrioritySoup()
    {
        var isFresh = dad.CareSoup is { Available: true, Servings: > 0 } pot && pot.ReadyBatchVersion != prioritySoupBatch;
        return isFresh && dad.Opening.OpeningSoupAllowed ? CareStation(DadActivityKind.Borscht) : null;
    }

    /// <summary>The first place of this kind that he may choose by himself.</summary>
    public DadActivityStation? CareStation(DadActivityKind kind)
    {
        foreach (var station in dad.stations)
            if (station.activity == kind && IsOffered(station)) return station;
        return null;
    }

    public void TrackCareVisit(DadActivityStation station)
    {
        careLastStarted[station.activity] = Time.Now;
        careCycleVisits.Add(station.activity);
        if (station.activity == DadActivityKind.Borscht && dad.CareSoup is { } pot) prioritySoupBatch = pot.ReadyBatchVersion;
    }

    /// <summary>Whether he may choose it without being asked to.</summary>
    private bool IsOffered(DadActivityStation station) =>
        station is { Alive: true, CanPlanVisit: true } && dad.settings.Get(station.activity) is { enabled: true, selectionWeight: > 0 };

    /// <summary>The first place of this kind that he could go to, whatever his settings say.</summary>
    public DadActivityStation? FirstOf(DadActivityKind kind) =>
        Array.Find(dad.stations, station => station is { Alive: true, CanPlanVisit: true } && station.activity == kind);

    private DadActivityStation? Requested() => dad.Schedule.TakeRequest() is { } kind ? FirstOf(kind) : null;

    private DadActivityStation? MeddledLaptop() =>
        ComputerPrank.Active is { PendingReaction: true } ? FirstOf(DadActivityKind.LaptopTanks) : null;

    private DadActivityStation? TestStation()
    {
        var station = FirstOf(dad.testActivity);
        if (station == null) dad.lastNavigationError = $"Тестовая активность недоступна: {dad.testActivity}";
        return station;
    }

    /// <summary>Everything once a round; what he missed longest comes first, and nothing twice in a row while there is a choice.</summary>
    private DadActivityStation? ChooseCareRoutine()
    {
        var candidates = Array.FindAll(dad.stations, station => IsOffered(station) && CareActivityReady(station));
        if (candidates.Length == 0) return null;
        if (Array.TrueForAll(candidates, station => careCycleVisits.Contains(station.activity))) careCycleVisits.Clear();
        var left = Array.FindAll(candidates, station => !careCycleVisits.Contains(station.activity));

        if (GarageDue() && Array.Find(left, station => station.activity == DadActivityKind.GarageRepair) is { } garage) return garage;
        var errand = dad.careDirector?.SuggestActivity();
        if (Array.Find(left, station => station.activity == errand) is { } wishful) return wishful;
        var others = left.Where(station => station.activity != dad.Schedule.previous);
        return others.MaxBy(station => SinceLast(station.activity) / Interval(station.activity)) ?? left[0];
    }

    public bool CareActivityReady(DadActivityStation station) =>
        dad.Schedule.VisitOf(station.activity)?.IsReady(station) ?? station.IsAvailable;

    /// <summary>He never leaves his car alone for long.</summary>
    private bool GarageDue() => SinceLast(DadActivityKind.GarageRepair)
        >= (careLastStarted.ContainsKey(DadActivityKind.GarageRepair) ? dad.maximumGarageInterval : dad.firstGarageVisitSeconds);

    private float SinceLast(DadActivityKind kind) => Time.Since(careLastStarted.GetValueOrDefault(kind, dad.Opening.careRoutineBegan));
}
