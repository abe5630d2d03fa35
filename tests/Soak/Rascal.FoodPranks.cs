/*
 * Pranks with a cushion, jars and soup. Each brings him to the place with the thing in hand, does
 * the deed with a key press, and, for the cushion and the soup, sends his father to find it.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>Or takes it back.</summary>
    private void LayCushion()
    {
        if (!TravelTo(FoodPranks.BeforeSofa) || !Get(WhoopeeCushionSeat.ItemId)) return;
        pilot.LookAt(FoodPranks.OnSofa);
        pilot.Press(Key.E);
        Dad.TestTV();
        Watch();
    }

    private void SmashJar()
    {
        if (Scenes.FindAll<BreakablePreserveJar>() is not { Count: > 0 } jars) return;
        var place = dice.Pick(jars).Object.Position;
        // The jar may stand on a shelf, so he heads for a point lower down.
        if (!TravelNear(place - Vector3.Up, 1) || !Get("hammer")) return;
        pilot.LookAt(place + Vector3.Up * 0.15f);
        pilot.Press(dice.Pick([Key.E, Key.MouseLeft]));
        pilot.Wait(1);
    }

    /// <summary>And is back in time to be in the way.</summary>
    private void SpoilSoup()
    {
        var pot = Meals.CookBorscht();
        referee.ExcuseAbsence();
        if (!TravelTo(Chores.AtStove) || !Get(dice.Pick(["toilet_poop", "rotten_pickle"]))) return;
        pilot.LookAt(pot.Object.Position - Vector3.Up * 0.1f);
        pilot.Press(Key.E);
        Dad.TestSoup();
        if (!TravelTo(new(0, 0, -60))) return;
        // Ends with the first sign of the bad soup, with his capture, or after 90 s.
        pilot.Wait(90, until: () => Dad.Is(DadBusy.SpoiledSoup | DadBusy.FoodPoisoning) || !IsFree);
        pilot.Wait(dice.Range(0f, 14));
    }
}
