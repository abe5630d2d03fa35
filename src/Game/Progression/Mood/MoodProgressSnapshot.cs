namespace Zumel.Progression;

/// <summary>Everything that has moved the father's mood in one run, for saving and restoring.</summary>
public sealed class MoodProgressSnapshot
{
    public int version = 2;
    public float mood = 50;
    public float irritation;
    public float chainBonus;
    public float chainAge;
    public int incident;
    public int pendingPathBlocks;
    public List<int>? clearedPathBlocks = [];
    public MoodEndingKind ending;
    public List<MoodFamilyProgress>? families = [];
    public List<string>? processed = [];
    public List<MoodFamily>? careChain = [];
}
