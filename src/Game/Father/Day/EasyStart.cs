namespace Zumel.Leisure;

/// <summary>
/// On Easy the boy clears his first ten pieces of path in peace: until then his father wants nothing else of him, and for some minutes
/// after them only one thing at a time. He does not wait for ever.
/// </summary>
internal sealed class EasyStart(DadLeisureAI dad)
{
    private const float LongestSeconds = 480;           // of the run, that he waits for the ten pieces
    private const float UsualFrom = 600;                // s into the run, from when his day is as always
    private const float GentleSeconds = 240;            // after the ten pieces: time to cook a soup
    private const float BreathSeconds = 45;             // after them, and between an errand and a wish for meat

    /// <summary>When the boy had his ten pieces.</summary>
    public double doneAt = double.PositiveInfinity;

    private double calledAt = double.NegativeInfinity;  // when he last waited for the boy

    /// <summary>The boy still has to clear them.</summary>
    public bool IsOn => IsGentle && Time.Now < doneAt;

    public bool HasPath => dad.Mood.Director is { ClearedPathBlockCount: >= SnowManners.ClearedEnough };

    /// <summary>The boy still has to clear them, or has just done so.</summary>
    public bool GivesBreath => IsGentle && Time.Since(doneAt) < BreathSeconds;

    /// <summary>He calls the boy to nothing now.</summary>
    public bool HoldsCalls => GivesBreath || IsGentle && dad.IsBoyHelping || dad.Shashlik.IsAnnounced;

    /// <summary>He keeps it to himself that he would like meat.</summary>
    public bool HoldsMeat => IsGentle || Patience.IsEasy && Time.Since(calledAt) < BreathSeconds;

    private bool IsGentle => Patience.IsEasy && Time.Since(doneAt) < GentleSeconds
        && GameRunState.Active is { IsSandboxRun: false, ElapsedSeconds: < UsualFrom };

    public void Tick()
    {
        if (HasPath || GameRunState.Active is { ElapsedSeconds: > LongestSeconds }) doneAt = Math.Min(doneAt, Time.Now);
        if (dad.KeepingCarePromise) calledAt = Time.Now;
        if (!IsOn && GivesBreath) TellRules();
    }

    /// <summary>Once, while all is quiet: nobody should learn only from a chase what it is about.</summary>
    private void TellRules()
    {
        dad.Teach(Lesson.WhatAngers);
        dad.Teach(Lesson.HowToEscape);
    }
}
