/*
 * Takes the boy from the key to the cage with the father disabled, then follows the parrot by the
 * stages of its quest. The waits on those stages keep the shots in step with the flight, however
 * long it takes.
 */
using static Zumel.Tests.ParrotTests;

namespace Zumel.Tests.Pictures;

/// <summary>The key in the sideboard, the cage, and the parrot's flight with the scroll.</summary>
internal sealed class ParrotStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        var key = Quest.SpawnedKey!.Object.Position;
        // He stands 1.7 from the key at a fixed height of 0.8, whatever the key's own height.
        boy.Face(key with { Y = 0.8f } + Vector3.Forward * 1.7f, key);
        boy.Use();
        Game.Seconds(0.7f);
        Shoot();
        boy.Use();
        boy.Face(AtCage, CageLock);
        Shoot();
        boy.Use();
        Game.Seconds(1.85f);
        Shoot(2, 0.3f);

        var scroll = Quest.Scroll!.Object;
        boy.Face(new(6.6f, 5.5f, -12.2f), scroll.Position + Vector3.Up * 0.3f);
        Shoot();
        // The hanger is switched off once the scroll leaves it.
        Game.Until(() => !Quest.hanger!.IsEnabled);
        Shoot();
        boy.LookAt(Quest.flightMiddle.Position);
        Game.Until(() => Quest.State == ParrotRescueQuest.Stage.Delivering);
        Shoot(2, 0.55f);
        Game.Until(() => Quest.State == ParrotRescueQuest.Stage.Complete);
        boy.LookAt(Quest.cageRoofPerch!.Position);
        Game.Seconds(3.5f);
        Shoot();
    }
}
