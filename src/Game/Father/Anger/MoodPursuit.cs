namespace Zumel.Leisure;

/// <summary>
/// In a bad mood he needs no mischief. Below 40 he goes for the boy as soon as he sees him; a little better, and a boy idling
/// before his eyes after a visit is enough. Busy hands are left in peace.
/// </summary>
internal sealed class MoodPursuit(DadLeisureAI dad)
{
    private const float ScanEvery = 0.15f;                                      // seconds
    private const float PatrolMood = 70;
    private const float EasyPatrolMood = 55;    // and below
    private const float PatrolSeconds = 7;
    private const float IdleSeconds = 2.5f;
    private const float EasyIdleSeconds = 3.5f;
    private const float WorkGrace = 6;
    private const float PatrolRange = 18;       // m
    private const float PatrolAim = 1.35f;      // m
    private const float Departed = 0.65f;       // m
    private const float PatrolSpeed = 0.2f;                                     // m/s
    private const float PauseAfterChase = 0.2f;
    private const float DepartSeconds = 3.5f;

    private PlayerInventory? patrolInventory;
    private double nextMoodScan;
    private double patrolUntil;
    private double captureDepartureUntil;
    private float moodExposure;
    private float patrolSight;      // seconds he has had the boy in sight
    private Vector3 captureDepartureOrigin;
    private bool awaitingTaskDeparture;

    /// <summary>Until then he begins no chase of his own.</summary>
    public double nextMoodPursuit { get; private set; }

    public void WaitUntil(double time) => nextMoodPursuit = time;

    /// <summary>The peace after a catch, which even a protest sits out.</summary>
    public double CaptureGraceUntil { get; private set; }

    /// <summary>When the boy last cleared a piece of path.</summary>
    public double lastPathWork { get; set; } = double.NegativeInfinity;

    private static bool IsEasy => GameRunState.Active?.Difficulty == GameDifficulty.Easy;

    /// <summary>After a visit that came off he has an eye for idlers for a while.</summary>
    public void BetweenVisits()
    {
        patrolSight = 0;
        patrolUntil = dad.Walk.arrived && PatrolAllowed() ? Time.Now + PatrolSeconds : 0;
        patrolInventory ??= Scenes.Find<PlayerInventory>();
    }

    public bool PatrolAllowed() => GameRunState.Active is { Difficulty: not GameDifficulty.Ghost } && !SandboxDirector.ProtectsPlayer
        && dad.CanNoticeMischief && !dad.forceTestActivity && dad.Schedule.requested == null && Time.Now >= nextMoodPursuit
        && dad.Mood.State is { } held && held.Mood <= (IsEasy ? EasyPatrolMood : PatrolMood);

    public void UpdateMoodPursuit()
    {
        if (Time.Now < nextMoodScan) return;
        nextMoodScan = Time.Now + ScanEvery;

        if (Time.Now < patrolUntil && !dad.Mood.careMoodHunting && dad.Body.agent.Velocity.Length() > PatrolSpeed)
        {
            moodExposure = 0;
            CheckPatrolSight(ScanEvery);
        }
        else if (dad.TelevisionWarningOwnsAttention || !HasLeftCapture() || Controller.instance is not { } boy || !IsHunted(boy)) moodExposure = 0;
        else
        {
            moodExposure += ScanEvery;
            if (moodExposure >= dad.moodRecognitionSeconds && dad.ReceiveProvocation(boy.Object)) moodExposure = 0;
        }
    }

    private void CheckPatrolSight(float step)
    {
        if (Controller.instance is not { AcceptsGameplayInput: true } boy || !PatrolAllowed() || IsAtWork()
            || !dad.SeesMischiefPoint(boy.Object.Position + Vector3.Up * PatrolAim, boy.Object, PatrolRange))
        {
            patrolSight = 0;
            return;
        }
        patrolSight += step;
        if (patrolSight >= (IsEasy ? EasyIdleSeconds : IdleSeconds)) dad.ReceiveProvocation(boy.Object);
    }

    private bool IsAtWork() => Time.Since(lastPathWork) < WorkGrace || patrolInventory is { Alive: true } pockets
        && (Time.Since(pockets.LastChoreAt) < WorkGrace || pockets.InteractionsLocked || pockets.ProgressTarget is { ShowsProgress: true });

    private bool HasLeftCapture()
    {
        var hasWalkedOff = dad.HasCurrentActivity && (dad.Body.Position - captureDepartureOrigin).Flat.Length() > Departed;
        if (hasWalkedOff || Time.Now > captureDepartureUntil) awaitingTaskDeparture = false;
        return !awaitingTaskDeparture;
    }

    private bool IsHunted(Controller boy)
    {
        if (!dad.Mood.careMoodHunting || !boy.AcceptsGameplayInput || !dad.CanNoticeMischief || Time.Now < nextMoodPursuit) return false;
        var range = MathF.Max(dad.moodLongSightRange, Maths.Lerp(dad.calmPlayerNoticeRange, dad.furiousPlayerNoticeRange, dad.PursuitAnger));
        return dad.SeesMischiefPoint(boy.Object.Position + Vector3.Up * DadSenses.BoyChest, boy.Object, range, difficultyAdjusted: true);
    }

    /// <summary>After a chase he lets the boy be for a moment; after a catch until the notice is long gone and he has walked away.</summary>
    public void FinishMoodPursuit(bool caught)
    {
        dad.Complaint.careComplaintActive = false;
        moodExposure = 0;
        awaitingTaskDeparture = caught;
        var notice = GameRunState.Active?.Get<CaptureNoticePresentation>()?.RemainingSeconds ?? 0;
        var pause = caught ? notice + MathF.Max(0, dad.postCaptureGraceSeconds) : PauseAfterChase;
        nextMoodPursuit = Math.Max(Time.Now + pause, dad.Complaint.careGraceUntil);
        if (caught)
        {
            captureDepartureOrigin = dad.Body.Position;
            captureDepartureUntil = Time.Now + DepartSeconds;
            CaptureGraceUntil = Time.Now + pause;
        }
    }
}
