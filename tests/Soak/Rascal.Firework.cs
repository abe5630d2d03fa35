using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// The parrot and the rocket. A run has one of each.
internal sealed partial class Rascal
{
    private void FreeParrot()
    {
        if (!ParrotTests.Quest.CanUnlock || !Get(ParrotRescueQuest.KeyId)) return;
        Boy.Object.Position = ParrotTests.AtCage;
        referee.ExcuseLeap();
        pilot.Wait(0.3f);
        pilot.LookAt(ParrotTests.CageLock);
        pilot.Frame();
        pilot.Press(Key.E);
        pilot.LookAt(Place + dice.OnSphere() * 5);
        pilot.Wait(dice.Range(1f, 12));
    }

    /// <summary>There is only one.</summary>
    private bool HasHadRocket => Rockets.Quest.Fired || Pockets.CountItem(FireworkRocketQuest.ItemId) > 0;

    /// <summary>Once the crate is open, it comes from there.</summary>
    private bool MayGetRocket => !Rockets.Quest.Fired && (!Rockets.Seal.Opened || HasHadRocket);

    private void PryCrate()
    {
        if (HasHadRocket || !Rockets.Quest.Available || !Face(Rockets.AtCrate, Rockets.Lid) || !Get(FireworkCrateSeal.ToolId)) return;
        for (var times = dice.Range(1, 8); times > 0 && IsFree; times--)
        {
            pilot.Hold(Key.E, dice.Range(0.8f, 2));
            pilot.Frame();
        }
    }

    /// <summary>At his father, whatever he is doing and whatever stands between them.</summary>
    private void FireRocket()
    {
        if (!MayGetRocket || !TravelInSight(dice.Range(2f, 7)) || !Get(FireworkRocketQuest.ItemId)) return;
        pilot.LookAt(Dad.Body.Position + Vector3.Up * 1.8f);
        pilot.Press(Key.MouseLeft);
    }
}
