using Zumel.Tests.Soak;
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Joyride;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>
/// A boy who wants to drive. He cooks soup for the dog and heats the bath for his father, goes through the coat that hangs
/// there, sets the dog on him and takes the car.
/// </summary>
internal sealed class CarThief : Road
{
    private const int BlocksForPeace = 10;          // of path, before his father's first walk
    private const float Content = 65;               // mood: he can afford to miss a call
    private const int LogsForBath = 6;
    private const float HeadStart = 20;             // m that he wants to have on his father's way to the bath
    private const float InKitchen = 8;              // m from the pot

    private static readonly Vector3 besideBath = new(-26, 0, 3);

    public override EndingId Ending => EndingId.Car;

    private static DogQuest Dog => Kennel.Quest;
    private static BorschtCooking Pot => Chores.Pot;
    private static bool IsSoupReady => Pot is { Servings: > 0, IsInitialServing: false };
    private static bool IsBowlInKitchen => Vector3.Distance(Dog.dish!.Object.Position, Pot.Object.Position) < InKitchen;

    /// <summary>He does not run from a hot stove: left dry, it scalds his father.</summary>
    private bool IsWanted => Mood < Content && !Bath.NeedsWater && Bath.CycleState != BathCycleState.Heating && Pilot.CanRunErrand();

    /// <summary>If he went on with his work, he would come too late to the coat.</summary>
    private static bool IsBathTime => !Theft.KeyStolen && Dad.HasCurrentActivity && Dad.CurrentActivity == DadActivityKind.Bath
        && Vector3.Distance(Place, besideBath) + HeadStart > Vector3.Distance(Dad.Body.Position, besideBath);

    private static bool Has(string id) => Pockets.CountItem(id) > 0;

    protected override void SetOut()
    {
        Pilot.KeepsToPaths = true;
        Pilot.ShovelsOnHisWay = true;
        Pilot.IsStartled = () => IsHunted || IsWanted;
    }

    protected override void Step()
    {
        if (IsHunted) Escape();
        else if (IsWanted) Pilot.RunErrand();
        else if (Dad.Mood.Director!.ClearedPathBlockCount < BlocksForPeace) ClearPath();
        else if (Theft.CanSearchClothes) SearchCoat();
        else if (IsBathTime) WaitAtBath();
        else if (!Dog.HasBeenFed && !Has(DogQuest.FullDish)) MakeSoup();
        else if (!Theft.KeyStolen) KeepBathWarm();
        else if (!Dog.Released) SetDogOnFather();
        else DriveOff();
    }

    /// <summary>A father who sees him clear the path forgives him.</summary>
    private void Escape()
    {
        if (!Pilot.ClearPaths()) Pilot.Flee();
    }

    private void ClearPath()
    {
        if (Pilot.Take("snow_shovel")) Pilot.ClearPaths();
    }

    // The key

    private void SearchCoat()
    {
        MakeRoom();
        Pilot.SearchCoat();
    }

    private void MakeRoom()
    {
        if (!Pockets.HasFreeSlot) Pilot.Drop(Has("firewood") ? "firewood" : "snow_shovel");
    }

    /// <summary>Until his father feels like a bath.</summary>
    private void KeepBathWarm()
    {
        if (!Bath.IsComfortable || Bath.NeedsWater) Pilot.HeatBath();
        else if (Bath.Logs < LogsForBath) Pilot.StokeBath();
        else if (!Has(WaterBucketItem.WaterId)) Pilot.DrawWater();
        else WaitAtBath();
    }

    private void WaitAtBath()
    {
        if (Pilot.WalkTo(besideBath, near: 2)) Pilot.Wait(0.5f);
    }

    // The soup

    private void MakeSoup()
    {
        if (IsSoupReady) Pilot.FillDogBowl();
        else if (Has(DogQuest.EmptyDish)) LeaveBowl();
        else if (!IsBowlInKitchen) Pilot.Take(DogQuest.EmptyDish);
        else
        {
            MakeRoom();
            Pilot.CookSoup();
        }
    }

    /// <summary>It waits for the soup beside the stove: his pockets are small.</summary>
    private void LeaveBowl()
    {
        if (Pilot.WalkTo(Chores.AtStove)) Pilot.Drop(DogQuest.EmptyDish);
    }

    // The way out

    private void SetDogOnFather()
    {
        if (!Has("chain_pliers") && !Pockets.HasFreeSlot)
        {
            MakeRoom();                                 // log by log, and he turns round until there is a place for each
            return;
        }
        var item = Dog.HasBeenFed ? "chain_pliers" : DogQuest.FullDish;
        if (!Pilot.Take("chain_pliers") || !Pilot.WalkTo(Kennel.Before(5.4f, 0.5f)) || !Pilot.Take(item)) return;
        Pilot.Wait(2, until: IsDogOffered);
        Pilot.Press(Key.E);
        Pilot.Wait(1, until: () => Dog.Released);
    }

    private bool IsDogOffered()
    {
        Pilot.LookAt(Kennel.DogMiddle);
        return Pockets.InteractionTarget is DogQuestTarget;
    }

    /// <summary>The loose dog finds his father wherever he comes from.</summary>
    private void DriveOff()
    {
        if (!Pilot.Board()) return;
        Pilot.AwaitSeat();
        Pilot.TurnKey();
        Pilot.Wait(60, until: () => Run.IsFinished || IsFree);
    }
}
