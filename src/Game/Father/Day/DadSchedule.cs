namespace Zumel.Leisure;

/// <summary>His day: he chooses, dresses for it, does it, and chooses again.</summary>
internal sealed class DadSchedule(DadLeisureAI dad)
{
    private const float RetrySeconds = 0.18f;
    private const float ShortestRestSeconds = 0.05f;

    /// <summary>What he does next. He gives up a walk for it.</summary>
    public DadActivityKind? requested;

    /// <summary>He is to begin his day anew, as soon as he is free to.</summary>
    public bool pendingRestart;

    /// <summary>The last visit, also one that came to nothing.</summary>
    public DadActivityKind? previous;

    /// <summary>This trip takes him out of the house door.</summary>
    public bool leavingHouse;

    private bool observedForceTest;
    private DadActivityKind observedTestActivity;

    /// <summary>With the boy on his mind he does everything faster.</summary>
    public bool HurriesRoutine => dad.Mood.careMoodHunting && !dad.Opening.InInitialPeace && !DadOpening.FullRoutineMode;

    public float RoutineWalkSpeed => dad.settings.walkSpeed * (HurriesRoutine ? dad.angryTravelSpeedMultiplier : dad.Opening.WalkFactor);

    /// <summary>A factor for the motions of his visits; anger and mishaps have their own pace.</summary>
    public float RoutineAnimationSpeed =>
        HurriesRoutine && !dad.TooBusy.ToHurry ? dad.angryRoutineAnimationMultiplier : 1;

    public float RoutineDuration(float seconds) =>
        MathF.Max(ShortestRestSeconds, seconds * (HurriesRoutine ? dad.angryActivityDurationMultiplier : 1));

    /// <summary>His next choice is this; what he is doing now is not broken off for it.</summary>
    public void ChooseNext(DadActivityKind kind) => requested = kind;

    /// <summary>The request that is waiting, if any. It counts only once.</summary>
    public DadActivityKind? TakeRequest()
    {
        var kind = requested;
        requested = null;
        pendingRestart = false;
        return kind;
    }

    public DadVisit? VisitOf(DadActivityKind kind)
    {
        foreach (var visit in dad.Visits)
            if (visit.Kind == kind) return visit;
        return null;
    }

    public Steps Run()
    {
        dad.CleanupActivity();
        while (true)
        {
            yield return Wait.Frame;        // also after a visit that ended at once
            if (dad.RadioPrank.RadioNeedsReturn)
            {
                if (!GameRunState.IsRunOver) yield return Wait.For(dad.RadioPrank.ReturnToSilenceRadio());
            }
            else if (dad.Choice.Choose() is { } station) yield return Wait.For(Visit(station));
            else
            {
                dad.Now(DadPhase.Choosing, dad.lastNavigationError == ""
                    ? "Нет доступного занятия: проверьте точки и настройки"
                    : "Ожидает повторной попытки. " + dad.lastNavigationError);
                yield return Wait.Seconds(RetrySeconds);
            }
        }
    }

    private Steps Visit(DadActivityStation station)
    {
        var kind = station.activity;
        SetOutFor(station);

        yield return Wait.For(dad.Wardrobe.EnsureWardrobeFor(station, OptionsOf(kind).travelTimeoutSeconds));
        dad.Walk.arrived = false;
        if (dad.Wardrobe.wardrobeReady)
        {
            dad.Now(DadPhase.Walking, "Идёт к занятию");
            dad.Opening.BeginVisit(kind);
            yield return Wait.For(MakeVisit(station));
        }

        previous = kind;
        dad.Opening.EndVisit(kind, dad.Walk.arrived);
        dad.Props.HideHeld();
        if (dad.Walk.arrived) RecordCompletedActivity(kind);
        else Fail(station);
        dad.activeStation = null;
        dad.MoodPursuit.BetweenVisits();
        if (!dad.Walk.arrived) yield return Wait.Seconds(RetrySeconds);
    }

    private DadActivityOptions OptionsOf(DadActivityKind kind) => dad.settings.Get(kind) ?? new DadActivityOptions { activity = kind };

    /// <summary>As he is dressed.</summary>
    public Steps MakeVisit(DadActivityStation station)
    {
        if (VisitOf(station.activity) is not { } visit) yield break;
        yield return Wait.For(dad.Meanwhile(visit.Busy, visit.Run(station, OptionsOf(station.activity))));
    }

    /// <summary>In the middle of a visit he has to do this instead, and forgets what he was asked for.</summary>
    public void TurnTo(DadActivityKind kind)
    {
        TakeRequest();
        dad.CurrentActivity = kind;
    }

    /// <summary>Nothing is asked of him any more, and this counts as what he did last.</summary>
    public void ForgetPlans(DadActivityKind done)
    {
        dad.forceTestActivity = false;
        requested = null;
        pendingRestart = false;
        previous = done;
    }

    private void SetOutFor(DadActivityStation station)
    {
        dad.Choice.TrackCareVisit(station);
        dad.Meals.BeginObservedVisit(station);
        HeadFor(station);
    }

    /// <summary>Also for a trip that is no visit of his round.</summary>
    public void HeadFor(DadActivityStation station)
    {
        dad.activeStation = station;
        dad.CurrentActivity = station.activity;
        dad.Opening.HeadFor(station);
        dad.Now(DadPhase.Walking, "Идёт к занятию");
        foreach (var door in station.doors) dad.Doors.Open(door);
        leavingHouse = dad.CurrentOutfit == DadOutfit.House && !DadWardrobe.IsHouseActivity(station.activity);
    }

    private void RecordCompletedActivity(DadActivityKind kind)
    {
        dad.Now(DadPhase.Choosing, "Выбирает следующее желание");
        dad.CompletedActivityVersion++;
        dad.ActivityCompleted.Call(kind);
    }

    private void Fail(DadActivityStation station)
    {
        dad.Now(DadPhase.Choosing, $"Маршрут недоступен: {station.activity}. {dad.lastNavigationError}");
        dad.Body.ResumeAgent();
    }

    /// <summary>Whoever changes the test settings while he lives asks for that activity.</summary>
    public void WatchTestActivity()
    {
        var isChanged = dad.forceTestActivity != observedForceTest || dad.testActivity != observedTestActivity;
        NoteTestActivity();
        if (isChanged && dad.forceTestActivity) dad.RequestActivity(dad.testActivity);
    }

    public void NoteTestActivity()
    {
        observedForceTest = dad.forceTestActivity;
        observedTestActivity = dad.testActivity;
    }

    /// <summary>Only the laptop he leaves on request; every other visit, and his anger, end first.</summary>
    public void RestartWhenFree()
    {
        if (!pendingRestart || dad.TooBusy.ForRequest || dad.HoldForCareTask) return;
        var visit = InterruptedVisit.Of(dad);
        visit.BreakOff();
        dad.Now(DadPhase.BreakingOff, "Переключается на выбранное занятие");
        dad.StartActivityFlow(visit.Leave(), DadBusy.Switching);
    }
}
