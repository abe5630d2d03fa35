using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

// What he prepares, and his father walks into.
internal sealed partial class Troublemaker
{
    private const float LowFire = 60;               // s

    private static readonly string[] kitchenThings =
        [.. BorschtCooking.Ingredients, "carrot_seeds", "beetroot_seeds", WaterBucketItem.EmptyId];

    private static readonly Vector3 beforeBath = new(-27.5f, 0, 5);
    private static readonly Vector3 behindBath = new(-38, 0, 14.5f);

    private static bool IsLaptopFree => ComputerPrank.Active!.Sabotage == ComputerSabotage.None && !IsIndoors(Dad.Body.Position);
    private static bool MayCook => Mood > FoulMood || !IsIndoors(Dad.Body.Position);
    private static bool IsSoupServed => Chores.Pot.Contaminant != SoupContaminant.None && Chores.Pot.Servings > 0;

    private IEnumerable<Deed> Traps() =>
    [
        new("frozen_toilet", [WaterBucketItem.WaterId], () => Pilot.IceSeat(), () => Outhouse.Seat.CanFreeze && !Dad.Is(DadBusy.Toilet)),
        new("tanks_deleted", [], () => Pilot.Sabotage("Удалить\nтанки"), () => IsLaptopFree),
        new("pelduga_installed", [], () => Pilot.Sabotage("Установить\nПельдюгу"), () => IsLaptopFree),
        new("jar_break", ["hammer"], () => Pilot.SmashJar()),
        new("pickle_found", ["hammer"], () => Pilot.SmashJar()),
    ];

    /// <summary>They take long, for he has to chop wood, and often to cook.</summary>
    private IEnumerable<Deed> Treats() =>
    [
        new("bath_overheated", [], Overheat),
        new("dog_attack", [], FreeDog, () => !Kennel.Quest.Released && MayCook),
        new("spoiled_soup", ["toilet_poop"], () => Spoil("toilet_poop"), () => !IsSoupServed && MayCook),
        new("rotten_soup", ["rotten_pickle"], () => Spoil("rotten_pickle"), () => !IsSoupServed && MayCook),
    ];

    /// <summary>A fire without water on the stones, kept up behind a shut door until his father comes. He had better not see the boy there.</summary>
    private void Overheat()
    {
        var isFathersTurn = Dad.Is(DadBusy.Bath);
        if (Bath.FuelSeconds < LowFire && !isFathersTurn) Pilot.StokeBath();
        else if (Bath.OutsideDoorOpen && !isFathersTurn)
        {
            if (Pilot.WalkTo(beforeBath, near: 4)) Pilot.ShutBathDoor();
        }
        else if (Pilot.WalkTo(behindBath, near: 2, within: 3)) Pilot.Wait(1);
    }

    /// <summary>Fed, it lets him come near with the pliers.</summary>
    private void FreeDog()
    {
        var item = Kennel.Quest.HasBeenFed ? "chain_pliers" : DogQuest.FullDish;
        if (item == DogQuest.FullDish && !Has(item)) FillDogBowl();
        else if (Gather(item) && Pilot.WalkTo(Kennel.Before(5.4f, 0.5f)) && Pilot.Take(item))
        {
            Pilot.LookAt(Kennel.DogMiddle);
            Pilot.Frame();
            Pilot.Press(Key.E);
            Pilot.Wait(1);
        }
    }

    private void FillDogBowl()
    {
        if (Cook(DogQuest.EmptyDish)) Pilot.FillDogBowl();
    }

    private void Spoil(string id)
    {
        if (Cook(id)) Pilot.SpoilSoup(id);
    }

    /// <summary>One step of it, with this in his pocket. True once there is soup.</summary>
    private bool Cook(string kept)
    {
        if (Pockets.HasFreeSlot || Burden([kept, .. kitchenThings]) is not { } burden) return Pilot.CookSoup();
        Pilot.Drop(burden);
        return false;
    }
}
