/*
 * Sends the father to his car or his bath and troubles him there. Three of the deeds hand Disturb
 * a condition that tells when he is well under way, and Disturb picks the trouble. ChangeHisMusic
 * does its own waiting, as it needs him sitting in the car.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// At his car and in his bath.
internal sealed partial class Rascal
{
    private void FollowToTheCar()
    {
        Dad.RequestActivity(DadActivityKind.GarageRepair);
        Disturb(after: () => Dad.Is(DadBusy.Garage) && Dad.Phase == DadPhase.Entering);
    }

    private void FollowToTheBath()
    {
        if (dice.Chance(0.7f)) FatherTests.WarmTheBath();
        referee.ExcuseAbsence();            // no fire heats it at once
        Dad.RequestActivity(DadActivityKind.Bath);
        Disturb(after: () => Dad.CurrentOutfit == DadOutfit.Bath);
    }

    private void OverheatTheBath()
    {
        Dad.RequestActivity(DadActivityKind.Bath);
        pilot.Wait(90, until: () => Dad.CurrentOutfit == DadOutfit.Bath || !IsFree);
        FatherTests.Overheat(Scenes.Find<Banya.BathClimate>()!);
        referee.ExcuseAbsence();
        // The second half lets the wait end as well if he is out of the bath without a burn.
        Disturb(after: () => Dad.Is(DadBusy.BathBurn) || Dad.CurrentOutfit != DadOutfit.Bath);
    }

    private void ChangeHisMusic()
    {
        var car = Dad.garageCar!;
        Dad.RequestActivity(DadActivityKind.GarageRepair);
        pilot.Wait(90, until: () => Dad.GarageOccupiesDriverSeat && Dad.Phase == DadPhase.Resting || !IsFree);
        // An angle of 0 means that the front left door is shut, and then he cannot get at the
        // radio.
        if (car.frontLeftAngle == 0 || !TravelTo(car.Object.PointToWorld(new(1.45f, 0, -0.1f))) || !Get(CarRadioPrank.FlashItemId)) return;
        pilot.LookAt(car.Below<CarRadioPrank>()!.Object.Position);
        pilot.Press(Key.E);
        Watch();
    }

    /// <summary>At any moment of the next half minute.</summary>
    private void Disturb(Func<bool> after)
    {
        // If the condition does not come true within 90 s, he goes on regardless.
        pilot.Wait(90, until: () => after() || !IsFree);
        pilot.Wait(dice.Range(0f, 25), until: () => !IsFree);
        // Pelt stands twice, so it fills two places of five.
        if (IsFree) dice.Pick<Action>([Pelt, Pelt, SlamDoor, StandInHisWay, Watch])();
    }
}
