namespace Zumel.Tests.Pictures;

/// <summary>Two steps of the chase from the side, then from twenty metres, and as the boy sees him come.</summary>
internal sealed class ChaseStrip : Strip
{
    protected override void Play()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 4));
        PutBoy(Yard.Meadow + Vector3.Forward * 2);
        Aim(Dad.Body.Position + Vector3.Up);
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Dad.Body.Shown == "Run");
        Game.Seconds(1);
        for (var i = 0; i < 4; i++)
        {
            WatchFather(ahead: 2, aside: 4.5f);
            Shoot(1, apart: 0.1f);
        }
        WatchFather(ahead: 9, aside: 18);
        Shoot();
        Game.Until(() => Vector3.Distance(Dad.Body.Position, Boy.Object.Position) < 4);
        Watch(Boy.cameraTransform!.Position, Dad.Body.Position + Vector3.Up * 1.7f, 60);
        Shoot();
    }
}
