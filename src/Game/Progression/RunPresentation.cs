namespace Zumel.Progression;

/// <summary>Clock, coins and the sheets at the end of a run.</summary>
[Order(300)]
public sealed class RunPresentation : Component
{
    public void ShowResults() { }
    public void ShowDefeat() { }
    public static Steps OfferLife(GameRunState state, CaptureTicket ticket, Canvas fade) { yield break; }
}
