using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// He angers his father and lets him come close before he takes refuge.
internal sealed partial class Rascal
{
    private bool LureTo(Vector3 place, float near)
    {
        if (Dad.CurrentOutfit != DadOutfit.House || !TravelTo(place) || !Dad.ReceiveProvocation(Boy.Object)) return false;
        pilot.Wait(15, until: () => !IsFree || Dad.Memory.SeesBoy && Vector3.Distance(Place, Dad.Body.Position) < near);
        return IsFree;
    }

    private void HideBeforeHisEyes()
    {
        if (LureTo(AtWardrobe, dice.Range(4f, 9))) Hide();
    }

    private void ClimbBeforeHisEyes()
    {
        if (Ladder.NeedsRepair) ClimbLadder();
        else if (LureTo(AtLadder, dice.Range(4f, 12))) ClimbLadder();
    }
}
