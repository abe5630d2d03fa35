/*
 * Opens the rocket crate with a crowbar. One pull is drawn out with Hold and LetGo so that its
 * stages can be shot, and PullNail then does three more before the lid opens and Use takes the
 * rocket.
 */
using static Zumel.Tests.Rockets;

namespace Zumel.Tests.Pictures;

/// <summary>The nails are pulled, the lid opens, and the rocket is taken.</summary>
internal sealed class CrateStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        boy.Give("gate_crowbar");
        boy.Face(AtCrate, Lid + new Vector3(0.3f, 0, 0.2f));
        Shoot();
        boy.Hold();
        Game.Seconds(0.07f);
        Shoot(2, 0.2f);
        Game.Seconds(0.5f);
        Shoot();
        Game.Seconds(0.3f);
        boy.LetGo();
        for (var i = 0; i < 3; i++) boy.PullNail(Game);
        Game.Seconds(0.8f);
        Shoot();
        boy.Use();
        Game.Seconds(0.4f);
        Shoot();
    }
}
