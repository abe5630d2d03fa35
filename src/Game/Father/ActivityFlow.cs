namespace Zumel.Leisure;

/// <summary>
/// The one thing he does over time: his day, a chase, an episode. It can be given up at any moment, and then every step
/// inside it runs its clean-up, the innermost first. When it is over, or fails, his day goes on by itself.
/// </summary>
internal sealed class ActivityFlow(DadLeisureAI dad)
{
    private const float PauseAfterError = 1;

    private Routine? routine;
    private int number;                     // of the flow that counts; older ones may still be unwinding

    public void Start(Steps action, DadBusy busy)
    {
        Cancel();
        var own = number;
        var started = dad.Run(DriveActivityFlow(action, busy), how => { if (own == number) GoOn(how); });
        if (own == number) routine = started;
        else started.Stop();                // its very first step began yet another
    }

    public void Cancel()
    {
        var ended = routine;
        routine = null;
        number++;
        ended?.Stop();
        dad.Busy = DadBusy.Nothing;
    }

    private Steps DriveActivityFlow(Steps action, DadBusy busy)
    {
        dad.Busy = busy;
        yield return Wait.For(action);
        dad.Busy = DadBusy.Nothing;
    }

    private void GoOn(RoutineEnd how)
    {
        if (how != RoutineEnd.Stopped && dad.IsActive) Start(how == RoutineEnd.Failed ? AfterError() : dad.Schedule.Run(), DadBusy.Nothing);
    }

    private Steps AfterError()
    {
        dad.CleanupActivity();
        yield return Wait.Seconds(PauseAfterError);
        yield return Wait.For(dad.Schedule.Run());
    }
}
