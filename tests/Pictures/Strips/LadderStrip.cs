/*
 * Mends the ladder in front of the camera, one board to a use and one filmed hammer blow, then
 * climbs it and uses the hatch. The father is disabled throughout.
 */
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>The ladder is mended and climbed.</summary>
internal sealed class LadderStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        var boy = new Chores(Game);
        boy.FaceLadder();
        Shoot();
        boy.Give("repair_board", 5);
        for (var i = 0; i < 5; i++)
        {
            boy.Use();
            Game.Seconds(0.3f);
        }
        boy.Give("hammer");
        Game.Seconds(0.3f);
        boy.Use();
        Game.Seconds(0.1f);
        Shoot(2, 0.13f);
        // The other blows are given straight to the repair, without swings, until it takes no
        // more.
        while (Repair.ReceiveHammer(Chores.Pockets)) { }
        Game.Seconds(0.5f);
        boy.LookAt(Hatch);
        Shoot();
        boy.Use();
        Game.Until(() => Ladder.AboveFirstRungs);
        Shoot(4, 0.6f);
        // He can be placed at the landing only once he is off the ladder.
        Game.Until(() => !Ladder.IsOccupied);
        boy.Face(Ladder.LandingPosition + new Vector3(0.8f, 0, 1), Hatch);
        Shoot();
        boy.Use();
        Game.Seconds(0.7f);
        Shoot(3, 0.8f);
    }
}
