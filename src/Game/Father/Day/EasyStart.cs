namespace Zumel.Leisure;

/// <summary>
/// On Easy the boy clears his first ten pieces of path in peace: until then his father wants nothing else of him, and for some minutes
/// after them only one thing at a time. He does not wait for ever.
/// </summary>
internal sealed class EasyStart(DadLeisureAI dad)
{
    private const float LongestSeconds = 480;           // of the run, that he waits for the ten pieces
    private const float GentleSeconds = 240;            // after them
    private const float BreathSeconds = 30;             // between two things that he wants
    private const float BeforeMeatSeconds = 120;        // after the ten pieces: soup comes first

    /// <summary>When the boy had his ten pieces.</summary>
    public double doneAt = double.PositiveInfinity;

    private double calledAt = double.NegativeInfinity;  // when he last waited for the boy

    /// <summary>The boy still has to clear them.</summary>
    public bool IsOn => IsGentle && Time.Now < doneAt;

    /// <summary>He calls the boy to nothing now.</summary>
    public bool HoldsCalls => IsGentle && (Time.Since(doneAt) < BreathSeconds || dad.IsBoyHelping) || dad.Shashlik.IsAnnounced;

    /// <summary>He keeps it to himself that he would like meat.</summary>
    public bool HoldsMeat => IsGentle
        && (Time.Since(doneAt) < BeforeMeatSeconds || Time.Since(calledAt) < BreathSeconds || dad.IsBoyHelping);

    private bool IsGentle => Patience.IsEasy && GameRunState.Active is { IsSandboxRun: false } && Time.Since(doneAt) < GentleSeconds;

    public void Tick()
    {
        var hasPath = dad.Mood.Director is { ClearedPathBlockCount: >= SnowManners.ClearedEnough };
        if (hasPath || GameRunState.Active is { ElapsedSeconds: > LongestSeconds }) doneAt = Math.Min(doneAt, Time.Now);
        if (dad.KeepingCarePromise) calledAt = Time.Now;
    }
}
