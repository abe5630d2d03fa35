/*
 * Deeds around the father's car: stealing its key from his coat while he bathes, driving off with
 * it, and merely getting in to see what comes of it. DriveOffWhileHeBathes builds on StealKey, and
 * each deed breaks off as soon as a step fails.
 */
using static Zumel.Tests.Joyride;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>Heats the bath for his father and goes through the coat that hangs there.</summary>
    private void StealKey()
    {
        if (Theft.KeyStolen) return;
        FatherTests.WarmTheBath();
        Dad.RequestActivity(DadActivityKind.Bath);
        if (!TravelTo(new(-24, 0, 2))) return;
        pilot.Wait(60, until: () => !IsFree || Theft.CanSearchClothes);
        if (IsFree && Theft.CanSearchClothes) pilot.SearchCoat();
    }

    private void DriveOffWhileHeBathes()
    {
        StealKey();
        // StealKey does not tell whether it succeeded, so the key is asked for here.
        if (!IsFree || !Get(CarEscapeDirector.KeyId) || !TravelTo(Beside(CarEntrySide.Driver)) || !pilot.Board()) return;
        pilot.AwaitSeat();
        if (Pockets.IsInVehicleSeat) pilot.TurnKey();
        pilot.Wait(40, until: () => Theft.Stage is CarEscapeStage.Escaped or CarEscapeStage.Parked);
    }

    /// <summary>He drives off, gets out again, or sits there until his father comes.</summary>
    private void TakeTheCar()
    {
        var side = dice.Pick([CarEntrySide.Driver, CarEntrySide.Passenger]);
        // In six cases of ten he wants the key and gives up without it. In the others he boards
        // with whatever he has.
        if (!TravelTo(Beside(side)) || dice.Chance(0.6f) && !Get(CarEscapeDirector.KeyId) || !pilot.Board(side)) return;
        pilot.AwaitSeat();
        if (dice.Chance(0.4f)) Dad.RequestActivity(DadActivityKind.GarageRepair);
        pilot.Wait(dice.Range(0f, 40), until: () => !Pockets.IsInVehicleSeat);
        if (Pockets.IsInVehicleSeat) pilot.TurnKey();
        // Asked anew, since turning the key may have ended with him out of the seat.
        if (Pockets.IsInVehicleSeat) pilot.Press(Key.F);
    }
}
