namespace Zumel.Tests.Pictures;

/// <summary>The boot he throws in a chase: from the wind-up to the follow-through, and one as the boy sees it come.</summary>
internal sealed class BootStrip : Strip
{
    protected override void Play()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, -2));
        PutBoy(new(-12, 0.1f, 12));
        Aim(Dad.Body.Position + Vector3.Up * 2);
        Dad.ReceiveProvocation(Boy.Object);
        Game.Until(() => Dad.Body.Shown == "Run");
        Game.Seconds(0.7f);
        Mood.SetMood(20);
        Game.Until(() => Dad.Phase == DadPhase.Throwing);
        for (var i = 0; i < 8; i++)
        {
            WatchFather(ahead: 2.8f, aside: 3.5f);
            Shoot(1, apart: 0.16f);
        }
        Watch(Boy.cameraTransform!.Position, Dad.Body.Position + Vector3.Up * 1.7f, 60);
        Shoot();
    }
}
