namespace Zumel.Leisure;

/// <summary>What he was at when something came over him. <paramref name="Holding"/> is the visit he can't simply walk away from.</summary>
internal sealed record InterruptedVisit(DadLeisureAI Dad, DadActivityStation? Station, DadActivityKind Kind, DadVisit? Holding)
{
    public static InterruptedVisit Of(DadLeisureAI dad) =>
        new(dad, dad.activeStation, dad.CurrentActivity, Array.Find(dad.Visits, v => v.HoldsHim));

    /// <summary>The visit puts its things away; he stays where he sits.</summary>
    public void BreakOff()
    {
        Dad.Now(DadPhase.BreakingOff, Dad.State);
        Dad.Schedule.pendingRestart = false;
        Dad.CancelActivityFlow();
    }

    /// <summary>Out of the seat or the cabin, and on his feet.</summary>
    public Steps Leave()
    {
        if (Holding != null && Station != null) yield return Wait.For(Holding.LeaveInterruptedActivity(Station));
        Dad.CleanupActivity();
    }
}
