namespace Zumel.Tests.Pictures;

/// <summary>On Ghost a snowball meets the father's back: he flinches, and looks round at the boy.</summary>
internal sealed class HitStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-10.5f, 0, 12));
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.LocomotionMeasuredSpeed > 1, within: 20);
        Game.Seconds(1);
        PutBoy(Dad.Body.Position - Dad.Body.Forward * 6);
        Dad.ReceiveThrownImpact(1, 1, knockDown: false, 0.65f, 3, Dad.Body.Forward, Boy.Object);
        foreach (var apart in (float[])[0.07f, 0.2f, 0.5f])
        {
            Game.Seconds(apart);
            WatchFather(ahead: -4.5f, aside: 1.5f);
            Shoot();
        }
    }
}
