namespace Zumel.Leisure;

/// <summary>
/// In a bad mood he needs no mischief. Below 40 he goes for the boy as soon as he sees him; a little better, and a boy idling
/// before his eyes after a visit is enough. Busy hands are left in peace.
/// </summary>
internal sealed class MoodPursuit(DadLeisureAI dad)
{
    private const float LookEvery = 0.15f, LongSight = 45, BoyChest = 1.5f;
    private const float PatrolSeconds = 7, PatrolRange = 18, PatrolSpeed = 0.2f, WorkGrace = 6;
    private const float Pause = 0.2f, CaptureGrace = 6, DepartSeconds = 3.5f, Departed = 0.65f;

    private PlayerInventory? pockets;
    private double nextLook, notBefore, patrolUntil, departBy;
    private float exposure, patrolSight;
    private Vector3 captureSpot;
    private bool mustDepart;

    /// <summary>The boy has cleared a piece of path; he is not to be disturbed for a while.</summary>
    public double LastPathWork { get; set; } = double.NegativeInfinity;

    private static bool IsEasy => GameRunState.Active?.Difficulty == GameDifficulty.Easy;

    public void BeginPatrol()
    {
        patrolSight = 0;
        patrolUntil = MayPatrol ? Time.Now + PatrolSeconds : 0;
        pockets ??= Scenes.Find<PlayerInventory>();
    }

    public void Tick()
    {
        if (Time.Now < nextLook) return;
        nextLook = Time.Now + LookEvery;
        if (Controller.instance is not { AcceptsGameplayInput: true } boy || dad.Television.View.IsDistracted) exposure = patrolSight = 0;
        else if (dad.Mood.careMoodHunting) Hunt(boy);
        else if (Time.Now < patrolUntil && dad.LocomotionMeasuredSpeed > PatrolSpeed) Patrol(boy);
    }

    private void Hunt(Controller boy)
    {
        if (mustDepart && dad.HasCurrentActivity && (dad.Body.Position - captureSpot).Flat.Length() > Departed || Time.Now > departBy) mustDepart = false;
        var range = MathF.Max(LongSight, Maths.Lerp(dad.calmPlayerNoticeRange, dad.furiousPlayerNoticeRange, dad.Mood.Anger));
        if (mustDepart || Time.Now < notBefore || dad.Phase == DadPhase.Dressing || !dad.Anger.CanReact || dad.Opening.InInitialPeace
            || !dad.Senses.Sees(boy.Object.Position + Vector3.Up * BoyChest, boy.Object, range, isAdjusted: true))
        {
            exposure = 0;
            return;
        }
        exposure += LookEvery;
        if (exposure >= dad.moodRecognitionSeconds && dad.Anger.Provoke(boy.Object)) exposure = 0;
    }

    private void Patrol(Controller boy)
    {
        var isBusy = Time.Since(LastPathWork) < WorkGrace
            || pockets.Alive && (Time.Since(pockets.LastChoreAt) < WorkGrace || pockets.InteractionsLocked || pockets.ProgressTarget is { ShowsProgress: true });
        if (isBusy || !MayPatrol || !dad.Senses.Sees(boy.Object.Position + Vector3.Up * 1.35f, boy.Object, PatrolRange))
        {
            patrolSight = 0;
            return;
        }
        patrolSight += LookEvery;
        if (patrolSight >= (IsEasy ? 3.5f : 2.5f)) dad.Anger.Provoke(boy.Object);
    }

    private bool MayPatrol => GameRunState.Active is { Difficulty: not GameDifficulty.Ghost } && dad.Mood.State is { } mood && mood.Mood <= (IsEasy ? 55 : 70)
        && Time.Now >= notBefore && dad.Anger.CanReact && !dad.Opening.InInitialPeace && !dad.forceTestActivity && dad.Schedule.requested == null;

    /// <summary>After a chase he lets the boy be for a moment; after a catch until the notice is gone and he has walked away.</summary>
    public void Finish(bool caught)
    {
        (exposure, mustDepart) = (0, caught);
        var notice = caught ? GameRunState.Active?.Get<CaptureNoticePresentation>()?.RemainingSeconds ?? 0 : 0;
        notBefore = Math.Max(notBefore, Time.Now + (caught ? notice + CaptureGrace : Pause));
        if (caught) (captureSpot, departBy) = (dad.Body.Position, Time.Now + DepartSeconds);
    }

    public void LeaveAlone(float seconds) => notBefore = Time.Now + seconds;
}
