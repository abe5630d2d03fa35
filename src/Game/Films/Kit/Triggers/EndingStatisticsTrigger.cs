namespace Zumel.Cutscenes;

/// <summary>Opens the result sheet when the boy is inside and the run has its ending.</summary>
public class EndingStatisticsTrigger : Component
{
    private bool triggered;

    public bool Triggered => triggered;

    protected override void Created()
    {
        if (Get<Shape>() is { } volume) volume.IsTrigger = true;
        else Object.Add(new BoxShape { IsTrigger = true });
    }

    protected override void TriggerEntered(Shape other) => TriggerInside(other);

    protected override void TriggerInside(Shape other)
    {
        if (BelongsToBoy(other)) ShowStatistics();
    }

    /// <summary>Opens the sheet once; without an ending it waits for the next call.</summary>
    public void ShowStatistics()
    {
        if (triggered || GameRunState.Active is not { Result: not null } run) return;
        run.ShowEndingStatistics();
        triggered = run.Get<RunPresentation>() is { ResultsVisible: true };
    }

    private static bool BelongsToBoy(Shape shape)
    {
        for (var at = shape.Object; at != null; at = at.Parent)
            if (at.HasTag(WalkInTrigger.Tag)) return true;
        return false;
    }
}
