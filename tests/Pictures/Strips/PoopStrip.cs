/*
 * Takes the find from the outhouse and throws it at the father, who stands where he was put. After
 * the hit the other stains are added directly, without throws, and shown from near, from close to
 * his face and from further off.
 */
using static Zumel.Tests.Outhouse;

namespace Zumel.Tests.Pictures;

/// <summary>The find is taken and thrown; then the stains after one hit and after five.</summary>
internal sealed class PoopStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        var boy = new Chores(Game);
        PutFatherInTheYard(new(-22, 0, -44));
        CaptureScenes.StandFather(new(-22, 0, -44), Inside);
        boy.Face(Inside, Hole);
        Shoot();
        boy.Use();
        PutBoy(new(-25.5f, 0.3f, -44));
        Aim(Dad.Body.Position + Vector3.Up * 1.9f);
        Game.Seconds(0.4f);
        Shoot();
        Game.Press(Key.MouseLeft);
        // His changed mood is the sign that the throw has hit.
        Game.Until(() => Dad.PoopMoodApplied);
        Game.Seconds(0.1f);
        Shoot();
        Game.Seconds(2.5f);
        WatchFather(ahead: 3.3f, aside: 0.3f);
        Shoot();

        // These four and the thrown one make five.
        Soil(Dad, aside: 0.3f);
        Soil(Dad, aside: -0.3f, height: 1.3f);
        Soil(Dad, aside: -0.2f, height: 2.3f);
        Soil(Dad, aside: 0.2f, height: 1.2f);
        Shoot();
        // The camera is 1.4 in front of his eyes and looks back at them.
        Watch(Dad.Eye + Dad.Body.Forward * 1.4f + Dad.Body.Right * 0.3f, Dad.Eye - Vector3.Up * 0.1f);
        Shoot();
        Dad.Body.Trigger("AngryStomp");
        WatchFather(ahead: 3, aside: -2);
        Shoot(2, 0.7f);
        WatchFather(ahead: 4, aside: 8);
        Shoot();
    }
}
