using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    private void ThrowFind()
    {
        if (!Face(Outhouse.Inside, Outhouse.Hole)) return;
        Repeat(Key.E, dice.Range(1, 3), 0.3f);
        if (TravelInSight(dice.Range(2f, 9)) && Get("toilet_poop")) pilot.Pelt();
    }

    /// <summary>Then he sends his father there, and gets under his feet.</summary>
    private void IceSeat()
    {
        if (!GetWater() || !Face(Outhouse.Inside, Outhouse.Rim)) return;
        pilot.Press(Key.E);
        pilot.Wait(1.5f);
        if (!Outhouse.Seat.IsFrozen || !TravelTo(new(-14, 0, -60))) return;
        Dad.RequestActivity(DadActivityKind.Toilet);
        pilot.Wait(70, until: () => !IsFree || Dad.Is(DadBusy.FrozenSeat));
        if (IsFree && dice.Chance(0.5f)) StandInHisWay();
    }
}
