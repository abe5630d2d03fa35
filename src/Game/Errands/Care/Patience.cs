namespace Zumel.Leisure;

/// <summary>How long he waits for what he has called for, and how calmly.</summary>
internal sealed class Patience
{
    private double began;
    private double deadline;
    private DadMoodDirector? mood;
    private int pranksBefore;

    public float SecondsPassed => Time.Since(began);
    public float SecondsRemaining => MathF.Max(0, -Time.Since(deadline));
    public float RemainingFraction => MathF.Min(1, SecondsRemaining / MathF.Max(1, (float)(deadline - began)));
    public bool IsOver => Time.Now >= deadline;

    /// <summary>Mischief has released him from his promise to wait.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>The boy has played no prank since.</summary>
    public bool KeepsCalm => !IsBroken && mood?.PrankActions == pranksBefore;

    public void Begin(float seconds, DadMoodDirector director)
    {
        began = Time.Now;
        deadline = began + seconds;
        mood = director;
        pranksBefore = director.PrankActions;
        IsBroken = false;
    }

    public void Break() => IsBroken = true;
}
