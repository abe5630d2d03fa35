/*
 * Starts Santa's reaction with a test hit and shoots it by its phases, with the father disabled
 * and the boy facing the place of the jump.
 */
using static Zumel.Characters.SantaFenceReaction;
using static Zumel.Tests.SantaTests;

namespace Zumel.Tests.Pictures;

/// <summary>Santa is hit, jumps the fence and slaps.</summary>
internal sealed class SantaStrip : Strip
{
    protected override void Play()
    {
        Begin();
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        boy.Face(new(-7, 0.4f, 14), Santa.takeoff.Position + Vector3.Up * 3.5f);
        Santa.TestThrownHit();
        Game.Until(() => Santa.Phase == EncounterPhase.Jumping);
        Game.Seconds(0.6f);
        Shoot();
        Game.Until(() => Santa.Phase == EncounterPhase.Slapping);
        Shoot();
        // The waits add up to 0.28, 0.38, 0.44 and 0.99 seconds after the slap begins.
        Game.Seconds(0.28f);
        Shoot();
        Game.Seconds(0.1f);
        Shoot();
        Game.Seconds(0.06f);
        Shoot();
        Game.Seconds(0.55f);
        Shoot();
    }
}
