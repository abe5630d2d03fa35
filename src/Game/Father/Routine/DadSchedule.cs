/*
 * Runs his day as an endless loop: Choose picks a station, Visit changes his clothes and hands
 * over to the DadVisit of that kind, and a failed walk costs a short pause before the next choice.
 * A request comes first, then the forced test activity, then urgent visits, then the round, in
 * which the longest missed is preferred. Success is read from dad.Walk.arrived, which the walks
 * made during the visit leave behind.
 */
namespace Zumel.Leisure;

/// <summary>His day: he chooses, dresses for it, does it, and chooses again.</summary>
internal sealed class DadSchedule(DadLeisureAI dad)
{
    private const float BetweenTries = 0.18f;
    private const float HurriedWalk = 1.35f, HurriedRest = 0.55f, HurriedMotion = 1.2f, ShortestRest = 0.05f;

    /// <summary>
    /// Both are written when a visit begins, not when it succeeds.
    /// </summary>
    private readonly Dictionary<DadActivityKind, double> lastBegun = [];
    private readonly HashSet<DadActivityKind> round = [];       // done since he began anew
    public DadActivityKind? previous;

    /// <summary>What he is asked to do next. He ends a rest or a walk for it.</summary>
    public DadActivityKind? requested { get; set; }

    /// <summary>On his way out of the house door.</summary>
    public bool leavingHouse { get; private set; }

    public bool HurriesRoutine => dad.Mood.careMoodHunting && !dad.Opening.InInitialPeace && !DadOpening.FullRoutineMode;

    public float RoutineWalkSpeed => dad.settings.walkSpeed * (HurriesRoutine ? HurriedWalk : 1);

    /// <summary>A factor for the motions of his visits.</summary>
    public float RoutineAnimationSpeed => HurriesRoutine && dad.Busy != DadBusy.Anger ? HurriedMotion : 1;

    /// <summary>
    /// With hurry a rest of 10 s lasts 5.5 s; the result is at least 0.05 s.
    /// </summary>
    public float RoutineDuration(float usual) => MathF.Max(ShortestRest, usual * (HurriesRoutine ? HurriedRest : 1));

    public Steps Run()
    {
        dad.CleanupActivity();
        while (true)
        {
            // Gives up a frame on each pass, so the loop can't spin when a visit ends at once.
            yield return Wait.Frame;
            if (Choose() is not { } station)
            {
                dad.Now(DadPhase.Choosing, dad.lastNavigationError == ""
                    ? "Нет доступного занятия: проверьте точки и настройки" : "Ожидает повторной попытки. " + dad.lastNavigationError);
                yield return Wait.Seconds(BetweenTries);
                continue;
            }
            yield return Wait.For(Visit(station));
            if (!dad.Walk.arrived) yield return Wait.Seconds(BetweenTries);
        }
    }

    private Steps Visit(DadActivityStation station)
    {
        var kind = station.activity;
        var options = dad.settings.Get(kind) ?? new DadActivityOptions { activity = kind };
        // Noted before he sets out, so a place he can't reach counts as done and the round moves
        // on instead of trying it again and again.
        lastBegun[kind] = Time.Now;
        round.Add(kind);
        (dad.activeStation, dad.currentActivity) = (station, kind);
        // Relies on the order of DadActivityKind: the kinds up to Borscht are done in house
        // clothes.
        leavingHouse = dad.CurrentOutfit == DadOutfit.House && kind > DadActivityKind.Borscht;
        dad.Body.agent.Speed = RoutineWalkSpeed;

        dad.Now(DadPhase.Walking, "Идёт к занятию");
        yield return Wait.For(dad.Wardrobe.EnsureWardrobeFor(station, options.travelTimeoutSeconds));
        // The walk to a coat rack sets this too; without the reset, a change of clothes could pass
        // for reaching the station.
        dad.Walk.arrived = false;
        if (dad.Wardrobe.wardrobeReady)
        {
            dad.Now(DadPhase.Walking, "Идёт к занятию");
            // The visit can't be null here, since StationFor and IsOffered both require one.
            yield return Wait.For(VisitOf(kind)!.Run(station, options));
        }

        // Not reached when the visit is broken off, so previous then still names the one before
        // it.
        previous = kind;
        dad.activeStation = null;
        if (dad.Walk.arrived)
        {
            dad.ActivityCompleted.Call(kind);
            dad.Now(DadPhase.Choosing, "Выбирает следующее желание");
            dad.MoodPursuit.BetweenVisits();
        }
        else dad.Now(DadPhase.Choosing, $"Маршрут недоступен: {kind}. {dad.lastNavigationError}");
    }

    public DadVisit? VisitOf(DadActivityKind kind) => Array.Find(dad.Visits, v => v.Kind == kind);

    public DadActivityStation? StationFor(DadActivityKind kind) => Array.Find(dad.stations, s => s.activity == kind && s.CanPlanVisit && VisitOf(kind) != null);

    /// <summary>Whether he may think of it by himself.</summary>
    public bool IsOffered(DadActivityStation station) =>
        station.IsAvailable && VisitOf(station.activity) != null && dad.settings.Get(station.activity) is { enabled: true, selectionWeight: > 0 };

    private DadActivityStation? Choose()
    {
        // Taken out before it is tried: a request left standing would end the next walk at once,
        // and one without a usable station is dropped here.
        var asked = requested;
        requested = null;
        if (asked is { } wish && StationFor(wish) is { } wished) return wished;
        if (dad.forceTestActivity)
        {
            var tested = StationFor(dad.testActivity);
            if (tested == null) dad.lastNavigationError = $"Тестовая активность недоступна: {dad.testActivity}";
            return tested;
        }
        foreach (var visit in dad.Visits) if (visit.IsUrgent && StationFor(visit.Kind) is { } urgent) return urgent;
        return ChooseNextOfRound();
    }

    /// <summary>Everything once a round; what he missed longest comes first, and nothing twice in a row.</summary>
    private DadActivityStation? ChooseNextOfRound()
    {
        var offered = Array.FindAll(dad.stations, IsOffered);
        // Starts a new round once nothing offered is left; this also happens when nothing is
        // offered.
        if (Array.TrueForAll(offered, s => round.Contains(s.activity))) round.Clear();

        DadActivityStation? best = null;
        // Below zero, so that a station missed for 0 s can still win.
        var longest = -1f;
        foreach (var station in offered)
        {
            if (round.Contains(station.activity) || offered.Length > 1 && station.activity == previous) continue;
            // Counted in the activity's own intervals: 120 s at an interval of 60 gives 2 and
            // beats 150 s at 100, which gives 1.5. What he hasn't begun yet counts from the start
            // of the routine.
            var missed = Time.Since(lastBegun.GetValueOrDefault(station.activity, dad.Opening.careRoutineBegan)) / VisitOf(station.activity)!.Interval;
            if (missed > longest) (best, longest) = (station, missed);
        }
        // If the previous activity is the last one left in the round, it is taken after all. Null
        // comes back only when nothing is offered.
        return best ?? Array.Find(offered, s => !round.Contains(s.activity));
    }
}
