namespace Zumel.Escape;

/// <summary>Ends the run with the car ending and starts its film. Without a film the run opens its sheet by itself.</summary>
public class CarEscapeEnding : Component
{
    /// <summary>Switched on to play. The film calls <see cref="FinishRoad"/> at its end.</summary>
    public SceneObject? successCutscene;
    public Signal onEscaped = new();

    public bool HasCutscene => successCutscene.Alive;

    /// <summary>False, with nothing done, while a capture is open or after another ending.</summary>
    public bool PlayEnding()
    {
        var run = GameRunState.Active;
        if (run == null) AchievementProgressManager.RecordEndingCompleted(EndingId.Car);
        else if (!run.TryEscape(EndingId.Car)) return false;

        if (successCutscene.Alive)
        {
            run?.BeginEndingCutscene();
            successCutscene.IsEnabled = true;
        }
        onEscaped.Call();
        return true;
    }

    public void FinishRoad()
    {
        if (GameRunState.Active is { IsEscaped: true } run) run.ShowEndingStatistics();
    }
}
