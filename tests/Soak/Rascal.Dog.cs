/*
 * Feeds the yard dog and sets it loose. FreeDog begins with FeedDog, because the dog has to eat
 * before it can grow calm.
 */
using static Zumel.Tests.Kennel;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// The yard dog.
internal sealed partial class Rascal
{
    private void FeedDog()
    {
        if (Quest.HasBeenFed || !TravelTo(Chores.AtStove)) return;
        if (!Pockets.HasFreeSlot) pilot.Press(Key.G);
        if (Quest.dish!.Owner == null) Pockets.TryPickup(Quest.dish, select: true);
        if (Chores.Pot.Servings == 0) Chores.CookSoup();
        // Dish and soup may just have come about without his doing, which the referee would
        // otherwise hold against the game.
        referee.ExcuseAbsence();
        if (pilot.Take(DogQuest.EmptyDish, mayFetch: false)) UseAt(Chores.Pot.Object.Position - Vector3.Up * 0.1f);
        if (TravelTo(Before(5.5f)) && pilot.Take(DogQuest.FullDish, mayFetch: false)) UseAt(DogMiddle);
    }

    /// <summary>Sometimes he runs after it, and gets in the way of the fight.</summary>
    private void FreeDog()
    {
        FeedDog();
        pilot.Wait(15, until: () => !IsFree || Quest.CurrentPhase == DogQuest.Phase.Calm);
        // It goes on after 15 s even if the dog has not calmed down.
        if (!IsFree || !TravelTo(Before(5.5f)) || !Get("chain_pliers")) return;
        UseAt(DogMiddle);
        pilot.Wait(dice.Range(0f, 1.5f));
        if (IsFree && dice.Chance(0.5f)) pilot.WalkTo(Quest.DogPosition, near: 0.5f, within: 5);
    }
}
