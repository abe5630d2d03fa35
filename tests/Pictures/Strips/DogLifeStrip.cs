/*
 * Watches the dog's own habits with the quest switched off and the father away, first at the
 * kennel and then from both sides of the dog as it greets the boy.
 */
using static Zumel.Tests.Kennel;
using static Zumel.YardDog.YardDogController;

namespace Zumel.Tests.Pictures;

/// <summary>The dog without its quest: into the kennel, out again, and up to the boy.</summary>
internal sealed class DogLifeStrip : Strip
{
    protected override void Play()
    {
        Begin();
        new Chores(Game).SendFatherAway();
        Quest.IsEnabled = false;
        Watch(Before(4.2f, 1.6f) + Vector3.Up * 1.3f, Before(0.8f) + Vector3.Up * 0.4f, fieldOfView: 42);
        // Nothing here sends the dog in; it goes of its own accord, hence the long limit.
        Game.Until(() => Dog.CurrentActivity == Activity.EnteringKennel, within: 300);
        Game.Until(() => Vector3.Distance(Quest.DogPosition, Dog.doorway!.Position) < 0.3f, within: 10);
        Shoot();
        Game.Until(() => Dog.IsInside, within: 10);
        Game.Seconds(2);
        Shoot();

        // Raised only once the dog is inside, so that the boy's coming is sure to bring it out.
        Dog.greetingChance = 1;
        PutBoy(Before(4.6f));
        Game.Seconds(0.7f);
        Shoot();
        Game.Until(() => Dog.CurrentActivity == Activity.GreetingPlayer, within: 5);
        Game.Seconds(2.5f);
        Watch(DogMiddle + Dog.Object.Forward * 1.4f + Dog.Object.Right * 1.2f + Vector3.Up * 0.5f, DogMiddle);
        Shoot();
        Watch(DogMiddle + Dog.Object.Forward * 1.4f - Dog.Object.Right * 1.2f + Vector3.Up * 0.5f, DogMiddle);
        Shoot();
    }
}
