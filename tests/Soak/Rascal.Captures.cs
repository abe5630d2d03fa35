using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// He angers his father and lets him come close before he takes refuge.
internal sealed partial class Rascal
{
    private bool LureTo(Vector3 place, float near)
    {
        AwaitHimAtTelevision();
        return Anger(place, near);
    }

    /// <summary>From there, and lets him come.</summary>
    private bool Anger(Vector3 place, float near)
    {
        if (!TravelTo(place) || !pilot.Provoke()) return false;
        while (IsFree && Dad.IsAggressive && !(Dad.Memory.SeesBoy && Vector3.Distance(Place, Dad.Body.Position) < near))
        {
            Dad.Memory.KnowsHimAt(place);       // as if he heard him there
            pilot.Frame();
        }
        return IsFree;
    }

    private void AwaitHimAtTelevision()
    {
        if (!TravelTo(new(0, 0, -60))) return;
        Dad.RequestActivity(DadActivityKind.Television);
        pilot.Wait(50, until: () => !IsFree || Dad is { CurrentOutfit: DadOutfit.House, Phase: DadPhase.Resting });
    }

    /// <summary>On the path on which his father comes he pours ice. Then he stands behind it, and is worth a chase.</summary>
    private void LureOverIce()
    {
        Dad.RequestActivity(DadActivityKind.GarageRepair);
        pilot.Wait(60, until: () => !IsFree || Dad.Phase == DadPhase.Walking && Dad.CurrentOutfit == DadOutfit.Winter && Dad.Body.Position.Y < 0.3f);
        if (!GetWater()) return;
        var ahead = Dad.Body.Position + Dad.Body.Forward * 11;
        if (!Face(ahead, Vector3.Lerp(ahead, Dad.Body.Position, 0.25f))) return;
        pilot.Press(Key.MouseLeft);
        pilot.Wait(1.2f);
        if (IsFree && pilot.Provoke()) pilot.Wait(dice.Range(2f, 10), until: () => !IsFree);
    }

    private void BlockScreen()
    {
        AwaitHimAtTelevision();
        if (Dad.activeStation?.pose is not { } seat || !TravelTo(seat.Position + seat.Forward * dice.Range(1.5f, 3))) return;
        pilot.Wait(dice.Range(3f, 25), until: () => !IsFree);
    }

    private void HideBeforeHisEyes()
    {
        CaptureScenes.SetWardrobeDoors(open: true);
        if (!LureTo(AtWardrobe, dice.Range(4f, 9))) return;
        pilot.LookAt(Wardrobe.OpeningFloor + Vector3.Up * 2);
        pilot.Hold(Key.W, dice.Range(0.5f, 1.5f));
        CaptureScenes.SetWardrobeDoors(open: dice.Chance(0.5f));
        referee.ExcuseAbsence();            // no hand turns both leaves at once, just as his father turns one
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
