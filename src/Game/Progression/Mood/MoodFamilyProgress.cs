namespace Zumel.Progression;

/// <summary>What one family of happenings has done to the mood in this run.</summary>
public sealed class MoodFamilyProgress
{
    public MoodFamily family;
    public int occurrences;
    public int prankActions;
    public int careActions;
    public int angryPrankOccurrences;
    public float spent;             // mood moved
    public float recoveryAge;       // seconds since its last reward
}
