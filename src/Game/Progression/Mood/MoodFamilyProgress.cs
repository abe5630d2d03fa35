namespace Zumel.Progression;

/// <summary>What one family of happenings has done to the mood in this run.</summary>
public sealed class MoodFamilyProgress
{
    public MoodFamily family;
    public int occurrences, prankActions, careActions, angryPrankOccurrences;
    public float spent, recoveryAge;            // mood moved; seconds since its last reward
}
