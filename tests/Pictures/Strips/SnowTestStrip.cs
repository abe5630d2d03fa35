namespace Zumel.Tests.Pictures;

/// <summary>The field of deep snow: footprints, the ball's trail, a hole, and half a minute of snowfall on all of it.</summary>
internal sealed class SnowTestStrip : Strip
{
    protected override void Play()
    {
        Game = new(Options with { Scene = "SnowTest" }) { Draws = false };
        Game.Seconds(0.5f);
        Shoot();
        Hold(Key.W, 2);
        Hold(Key.D, 1);
        Shoot();
        Hold(Key.MouseLeft, 0.6f);
        Hold(Key.A, 0.2f);
        Shoot();
        Watch(new(2, 5, -6), new(0, 0, 2));
        Shoot(3, apart: 20);
    }

    private void Hold(Key key, float seconds)
    {
        Game.Hold(key);
        Game.Seconds(seconds);
        Game.Release(key);
        Game.Seconds(0.3f);
    }
}
