using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// He angers his father and lets him come close before he takes refuge.
internal sealed partial class Rascal
{
    private bool LureTo(Vector3 place, float near)
    {
        if (!TravelTo(new(0, 0, -60))) return false;
        Dad.RequestActivity(DadActivityKind.Television);
        pilot.Wait(50, until: () => !IsFree || Dad is { CurrentOutfit: DadOutfit.House, Phase: DadPhase.Resting });
        if (!TravelTo(place) || !Dad.ReceiveProvocation(Boy.Object)) return false;
        pilot.Wait(4, until: () => Dad.Anger.chasing);
        Dad.Memory.KnowsHimAt(place);           // as if he had heard him there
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
        if (!Ladder.NeedsRepair && LureTo(AtLadder, dice.Range(4f, 12))) ClimbLadder();
    }
}
