namespace Zumel.Progression;

/// <summary>How a run ended.</summary>
public sealed class RunEndingResult(EndingId ending, GameDifficulty difficulty, double elapsed, bool sandbox)
{
    public EndingId Ending => ending;
    public GameDifficulty Difficulty => difficulty;
    public double ElapsedSeconds { get; } = Math.Max(0, elapsed);
    public bool IsSandbox => sandbox;
}
