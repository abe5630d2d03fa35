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
        while (IsFree && Dad.IsAggressive && !(Dad.Memory.SeesBoy && Vector3.Distance(Place, Dad.Body.Position) < near))
        {
            Dad.Memory.KnowsHimAt(place);       // as if he heard him there
            pilot.Frame();
        }
        return IsFree;
    }

    private void HideBeforeHisEyes()
    {
        CaptureScenes.SetWardrobeDoors(open: true);
        if (!LureTo(AtWardrobe, dice.Range(4f, 9))) return;
        pilot.LookAt(Wardrobe.OpeningFloor + Vector3.Up * 2);
        pilot.Hold(Key.W, dice.Range(0.5f, 1.5f));
        CaptureScenes.SetWardrobeDoors(open: dice.Chance(0.5f));
        pilot.Wait(dice.Range(1f, 10), until: () => !IsFree);
    }

    private void ClimbBeforeHisEyes()
    {
        if (Ladder.NeedsRepair) ClimbLadder();
        if (Ladder.NeedsRepair || !LureTo(AtLadder, dice.Range(3.5f, 6))) return;
        pilot.LookAt(Rungs);
        pilot.Frame();
        Repeat(Key.E, 1, 7);
    }
}
