namespace Zumel.Leisure;

/// <summary>
/// One kind of thing he does at a place of its own. <see cref="Run"/> reads from top to bottom and cleans up after itself
/// whenever it is broken off.
/// </summary>
internal abstract class DadVisit(DadLeisureAI dad)
{
    protected readonly DadLeisureAI Dad = dad;

    public abstract DadActivityKind Kind { get; }

    /// <summary>No muttering meanwhile.</summary>
    public virtual bool HoldsTongue => false;

    /// <summary>He sits or stands where he can't simply walk away.</summary>
    public virtual bool HoldsHim => Dad.Body.Seated && Dad.activeStation?.activity == Kind;

    /// <summary>The boy spoils it for him at this moment.</summary>
    public virtual bool IsAnnoyed => false;

    /// <summary>It is worth going there now: the soup is cooked, the bath is warm.</summary>
    public virtual bool IsReady(DadActivityStation station) => station.IsAvailable;

    public abstract Steps Run(DadActivityStation station, DadActivityOptions options);

    /// <summary>Angry, he leaves his seat the fast way; called after <see cref="Run"/> was broken off.</summary>
    public abstract Steps LeaveInterruptedActivity(DadActivityStation station);

    public virtual void SetUp() { }
    public virtual void Tick() { }
    public virtual void Pose() { }

    protected Steps WalkTo(DadActivityStation station, float within)
    {
        foreach (var stop in station.route)
        {
            if (!stop.Alive) continue;
            yield return Wait.For(Dad.Walk.Move(stop, within));
            if (!Dad.Walk.arrived) yield break;
        }
        yield return Wait.For(Dad.Walk.Move(station.approach, within));
    }

    /// <summary>How far before his seat he still is, at this share of sitting down.</summary>
    protected static float HomeSeatOffset(float share, float clearance) => clearance * (1 - Maths.Smooth((share - 0.38f) / 0.56f));

    /// <summary>A frame of his rest has passed.</summary>
    protected void CountDown() => Dad.activityTimeLeft = MathF.Max(0, Dad.activityTimeLeft - Time.Delta);

    protected void TellOfAngryExit()
    {
        if (Dad.aggressionBusy) Dad.Now(Dad.Phase, "Злится: встаёт");
    }
}
