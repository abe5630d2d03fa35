namespace Zumel.Tests.Pictures;

/// <summary>The plain chase: he comes nearer, catches the boy, and the flash gives way to the button.</summary>
internal sealed class ChaseSceneStrip : Strip
{
    protected override void Play()
    {
        Game = new(Options with { Scene = ChaseScene.Name }) { Draws = false };
        Game.Frames(2);
        var chaser = Scenes.Find<DadChaseAI>()!;
        foreach (var metres in (float[])[40, 10, 4])
        {
            Game.Until(() => Vector3.Distance(chaser.Object.Position, chaser.player!.Position) < metres, within: 15);
            Shoot();
        }
        Game.Until(() => chaser.Caught, within: 5);
        Shoot(3, apart: 0.5f);
    }
}
