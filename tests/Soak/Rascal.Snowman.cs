using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    private static LivingSnowmanCompanion? Snowman => Scenes.Find<LivingSnowmanCompanion>();

    /// <summary>Once he lives, the boy talks to him instead; now and then he leaves the talk open for whatever comes next.</summary>
    private void WakeSnowman()
    {
        var place = Snowman?.Object.Position ?? Scenes.Find<SnowmanSpellReceiver>()?.Object.Position ?? Yard.Meadow;
        if (!TravelNear(place, 2.5f)) return;
        if (Snowman == null && Scenes.Find<SnowmanSite>() == null) BuildSnowman(place);
        if (Snowman == null && !Get("snowman_spell")) return;
        UseAt(place + Vector3.Up * 1.8f);
        pilot.Wait(dice.Range(0.5f, 3));
        if (SnowmanDialogue.OpenDialogue != null && dice.Chance(0.8f)) pilot.Press(Key.Escape);
    }

    /// <summary>But for its nose, it stands without his work.</summary>
    private void BuildSnowman(Vector3 place)
    {
        Boy.Need<SnowmanActivity>().CancelPlacement();      // of his own: there is one in a run
        Snowmen.Build(place).carrots = 0;
        referee.ExcuseAbsence();
        if (Get("carrot")) UseAt(place + Vector3.Up * 1.8f);
    }

    private void HideBehindSnowman()
    {
        if (Snowman == null) WakeSnowman();
        if (Snowman is not { } snowman || !TravelNear(Dad.Body.Position, 5)) return;
        pilot.Wait(20, until: () => !IsFree || Vector3.Distance(snowman.Object.Position, Place) < 10);
        if (IsFree) Pelt();
        pilot.Wait(dice.Range(2f, 12));
    }

    private void WatchHill() => TravelTo(Plan.Estate.Marker("backGate", "lookoutTrigger").Position);
}
