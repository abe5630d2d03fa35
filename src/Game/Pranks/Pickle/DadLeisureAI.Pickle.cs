namespace Zumel.Leisure;

/// <summary>What others may know of his food poisoning.</summary>
public partial class DadLeisureAI
{
    private const float RushOverChase = 1.3f;

    public float urgentToiletRunSpeed = 8;              // m/s at the least

    internal FoodPoisoning Poisoning => field ??= new(this);

    public bool IsRushingToToilet => Poisoning.cucumberUrgentRush;
    public float UrgentToiletSpeed => MathF.Max(urgentToiletRunSpeed, Ground.MoodAdjustedPursuitSpeed() * RushOverChase);

    public void AcceptReturnedPoisonedBowl() => Borscht.Dishes?.TakeBowlBack();
}
