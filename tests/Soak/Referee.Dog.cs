namespace Zumel.Tests.Soak;

// The yard dog.
internal sealed partial class Referee
{
    private const float LongestHunt = 120;      // s in which it could have him, and has not
    private const float LongestCut = 1.5f;      // s
    private const float ChainPlay = 1;          // m

    private void LookAtDog()
    {
        if (DogQuest.Active is not { } quest) return;
        var dog = quest.dog;
        var isBeyondChain = Vector3.Distance(dog.collar!.Position, dog.chainAnchor!.Position) > dog.chainLength + ChainPlay;
        var isLed = quest.IsInFight || quest.CurrentPhase is DogQuest.Phase.Returning or DogQuest.Phase.Tying;
        Never("The dog has left the estate", !IsOnEstate(quest.DogPosition), Moment);
        Never("The dog is beyond its chain", !quest.Released && isBeyondChain, Moment);
        Never("The dog fights or follows nobody", isLed && !dad.Is(DadBusy.Dog), Moment);
        Never("The dog stays tilted", !quest.IsInFight && dog.Object.Up.Y < 0.99f, Moment);
        Never("The dog never catches him", quest.CurrentPhase == DogQuest.Phase.Chasing, LongestHunt);
        Never("A cut does not end", quest.CurrentPhase == DogQuest.Phase.Cutting, LongestCut);
    }
}
