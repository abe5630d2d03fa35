/*
 * Takes the bath from a cold stove to steam by the boy's own actions, with the father switched
 * off, and then forces it to overheat by direct simulation. Wood, fire, a closed door and water
 * follow in that order, with game time let pass between them.
 */
using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Pictures;

/// <summary>Every step from the cold stove to steam, also at the lowest quality, and a bath that overheats.</summary>
internal sealed class BathHouseStrip : Strip
{
    protected override void Play()
    {
        Begin(isPeaceful: true);
        Dad.IsEnabled = false;
        Bath.OutsideDoor!.Open();
        Bath.InsideDoor!.Open();
        var boy = new Chores(Game);
        boy.FaceFirebox();
        Game.Seconds(0.2f);
        Shoot();
        boy.Use();
        boy.Give("firewood", 12);
        Game.Seconds(1);
        boy.Feed(9);
        Shoot();
        boy.Feed(3);
        Game.Seconds(1);
        Shoot();

        Bath.OutsideDoor.Close();
        boy.FaceStones();
        Game.Seconds(8);
        Shoot();
        boy.GiveWater();
        boy.Use();
        Game.Seconds(0.7f);
        Shoot(2, 3);
        boy.LookAt(Bath.thermometer!.Object.Position);
        Shoot();
        boy.Face(new(-33.5f, 0.3f, 7.2f), AtBathStove + Vector3.Up * 2);
        Shoot();
        // Low quality holds until it is switched back below; without that the overheated bath
        // would be shot at low quality too.
        FarViewQuality.SetLow(true);
        boy.FaceStones();
        Game.Seconds(3);
        Shoot();
        FarViewQuality.SetLow(false);

        // The stove is lit again before each step of 10, and the loop ends only when the bath
        // reports that it is overheated.
        while (!Bath.IsOverheated)
        {
            LightBath();
            Bath.Simulate(10, 0, 0);
        }
        Shoot();
        boy.GiveWater();
        boy.FaceFirebox();
        Shoot();
        boy.Use();
        Game.Seconds(1.1f);
        Shoot();
    }
}
