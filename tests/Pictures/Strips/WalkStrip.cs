namespace Zumel.Tests.Pictures;

/// <summary>Two steps of the father on his way to the outhouse: near, and the last frame from twenty metres.</summary>
internal sealed class WalkStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        PutBoy(new(-20, 0.3f, 15));
        PutFatherInTheYard(new(-10.5f, 0, 12));
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.LocomotionMeasuredSpeed > 1, within: 20);
        Game.Seconds(1);
        for (var i = 0; i < 5; i++)
        {
            WatchFather(ahead: 3.5f, aside: 4);
            Shoot(1, apart: 0.19f);
        }
        WatchFather(ahead: -4, aside: 19.5f);
        Shoot();
    }
}
