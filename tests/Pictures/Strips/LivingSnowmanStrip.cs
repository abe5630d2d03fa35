/*
 * Builds a snowman, wakes it with the spell and talks to it, then provokes the father so that it
 * knocks him out. The boy's view serves for the first half; a camera placed from where the two
 * fighters stand serves for the blow.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The spell, the talk and the waddle as the boy sees them, then the blow from the side.</summary>
internal sealed class LivingSnowmanStrip : Strip
{
    private static readonly Vector3 meadow = new(-17, 0, 9);

    protected override void Play()
    {
        Begin();
        var chores = new Chores(Game);
        var site = Snowmen.Build(meadow);
        chores.Give("snowman_spell");
        chores.Face(meadow + new Vector3(0.6f, 0.3f, 2.9f), meadow + Vector3.Up * 2);
        chores.Use();
        Game.Seconds(1.3f);
        Shoot();
        // The built snowman is gone once the spell has worked; the living one is looked up later
        // as an object of its own.
        Game.Until(() => !site.Alive);
        Shoot();
        Game.Seconds(1);
        chores.Use();
        Game.Seconds(0.3f);
        Shoot();
        Game.Press(Key.Escape);

        chores.Face(meadow + new Vector3(1, 0.3f, 7.5f), meadow + Vector3.Up * 1.6f);
        Shoot(3, apart: 0.7f);

        var snowman = Scenes.Find<LivingSnowmanCompanion>()!;
        PutFatherInTheYard(meadow + new Vector3(9, 0, 2));
        Dad.ReceiveProvocation(Boy.Object);
        Game.Until(() => Dad.Is(DadBusy.SnowmanKnockout));
        var middle = (snowman.Object.Position + Dad.Body.Position) / 2 + Vector3.Up * 1.5f;
        // The cross product with up is level and square to the line between them. With the father
        // 2 along X from the snowman it is (0, 0, -1), so the camera stands 6 along -Z from their
        // middle.
        var side = Vector3.Cross(Vector3.Up, Dad.Body.Position - snowman.Object.Position).Normalized;
        Watch(middle + side * 6 + Vector3.Up, middle);
        Game.Seconds(0.4f);
        Shoot(3, apart: 0.2f);
        Game.Seconds(2);
        Shoot();
        ShootAt("SlipRecover", 0.5f);
        ShootAt("Run", 0.8f);
    }
}
