using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>What he feels like doing next.</summary>
internal sealed class DadChoice(DadLeisureAI dad)
{
    private readonly HashSet<DadActivityKind> careCycleVisits = [];     // done since he began his round anew
    private readonly Dictionary<DadActivityKind, double> careLastStarted = [];

    /// <summary>The usual seconds between two visits of this kind. Waiting times are compared in this unit.</summary>
    private static float Interval(DadActivityKind kind) => kind switch
    {
        DadActivityKind.Borscht or DadActivityKind.Shashlik => 80,
        DadActivityKind.Bath => 100,
        _ => 180,
    };

    /// <summary>The first wish that can be met.</summary>
    public DadActivityStation? Choose() => Requested() ?? MeddledLaptop() ?? (dad.forceTestActivity ? TestStation() : ChooseCareRoutine());

    public void TrackCareVisit(DadActivityStation station)
    {
        careLastStarted[station.activity] = Time.Now;
        careCycleVisits.Add(station.activity);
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
        var others = left.Where(station => station.activity != dad.Schedule.previous);
        return others.MaxBy(station => SinceLast(station.activity) / Interval(station.activity)) ?? left[0];
    }

    private bool CareActivityReady(DadActivityStation station) =>
        dad.Schedule.VisitOf(station.activity)?.IsReady(station) ?? station.IsAvailable;

    /// <summary>He never leaves his car alone for long.</summary>
    private bool GarageDue() => SinceLast(DadActivityKind.GarageRepair)
        >= (careLastStarted.ContainsKey(DadActivityKind.GarageRepair) ? dad.maximumGarageInterval : dad.firstGarageVisitSeconds);

    private float SinceLast(DadActivityKind kind) => Time.Since(careLastStarted.GetValueOrDefault(kind, dad.Opening.careRoutineBegan));
}
