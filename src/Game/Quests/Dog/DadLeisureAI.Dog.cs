namespace Zumel.Leisure;

/// <summary>The father and the loose dog: when it may go for him, and what it is told of the fight.</summary>
public partial class DadLeisureAI
{
    private const float DogSightRange = 7;          // m
    private const float DogSightStep = 1.5f;        // m above or below him
    private const float DogSightFrom = 1.9f;        // m above his feet
    private const float DogSightTo = 0.7f;          // m above its paws

    public float dogMinimumChaseSeconds = 10;
    public float dogMaximumChaseSeconds = 45;
    public float dogSeatSnowSink = 0.16f;           // m that the hem of his coat goes in
    public MotionClip? dogGetUpClip;

    internal DogEncounter Romp => field ??= new(this);
    internal DogEncounterPose RompPose => field ??= new(this);

    public bool DogMayApproach => Is(DadBusy.Dog) && Romp.dogFleeing;
    public bool DogReadyForContact => Is(DadBusy.Dog) && Romp.dogReady;
    public string DogPairStage => Romp.dogPairStage;
    public float DogPairClock => Romp.dogPairClock;
    public float DogPairProgress => Romp.dogPairProgress;

    /// <summary>In his coat, on his feet under the open sky, and free to run.</summary>
    public bool CanStartDogEncounter => IsActive && animator != null && CurrentOutfit == DadOutfit.Winter && !GameRunState.IsRunOver
        && Body is { CanWalk: true, Seated: false, agent.MovesObject: true } && !TooBusy.ForDog && DogQuest.OpenYardPoint(Body.Position);

    /// <summary>While this holds, he has no eyes for his car.</summary>
    public bool IsDistractedByDog(DogQuest? quest) => quest is { Alive: true, Released: true } && Is(DadBusy.Dog) && Romp.encounterDog == quest;

    public bool BeginDogEncounter(DogQuest quest)
    {
        if (!DogInSight(quest) || !CanStartDogEncounter) return false;
        TakeOver(DadBusy.Dog, interrupted => Romp.Run(quest, interrupted));
        return true;
    }

    public bool DogInSight(DogQuest quest)
    {
        var way = quest.DogPosition - Body.Position;
        if (MathF.Abs(way.Y) > DogSightStep || way.Length() > DogSightRange) return false;
        return Romp.SeesPast(Body.Position + Vector3.Up * DogSightFrom, quest.DogPosition + Vector3.Up * DogSightTo);
    }

    private void UpdateDogEncounterPose()
    {
        if (Is(DadBusy.Dog) && Romp.encounterDog is { IsActive: true } quest) RompPose.Pose(quest);
    }
}
