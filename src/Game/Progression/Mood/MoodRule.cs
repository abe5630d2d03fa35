namespace Zumel.Progression;

/// <summary>How far one kind of happening moves the father's mood, and how fast it wears out.</summary>
public sealed class MoodRule
{
    public MoodEventKind kind;
    public MoodFamily family;
    public float change;
    public float maximumPerAction;
    public float familyBudget;
    public float irritation;            // maximumPerAction 0: the balance's own cap
    public float[] repeatWeights = [1, 0.5f, 0.25f, 0.125f, 0.05f];

    public MoodRule() { }

    public MoodRule(MoodEventKind kind, MoodFamily family, float change, float budget, float anger) =>
        (this.kind, this.family, this.change, familyBudget, irritation) = (kind, family, change, budget, anger);
}
