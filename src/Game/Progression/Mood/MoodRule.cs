namespace Zumel.Progression;

/// <summary>How far one kind of happening moves the father's mood, and how fast it wears out.</summary>
public sealed class MoodRule
{
    public MoodEventKind kind;
    public MoodFamily family;
    public float change;
    public float maximumPerAction;      // 0: the cap of the balance holds
    public float familyBudget;
    public float irritation;
    public bool isPrank;                // pays coins, and ends the peace of the first minute
    public float[] repeatWeights = [1, 0.5f, 0.25f, 0.125f, 0.05f];

    public MoodRule() { }

    public MoodRule(MoodEventKind kind, MoodFamily family, float change, float budget, float anger)
    {
        this.kind = kind;
        this.family = family;
        this.change = change;
        familyBudget = budget;
        irritation = anger;
    }
}
