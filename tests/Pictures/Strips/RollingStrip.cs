namespace Zumel.Tests.Pictures;

/// <summary>Four snowballs are rolled into a boulder; the last frame looks back along its furrow.</summary>
internal sealed class RollingStrip : HandsStrip
{
    protected override void Play()
    {
        Stand(new(-15, 0.2f, 7), yaw: 0, pitch: -42);
        Take("snowball", 4);
        Shoot();
        Game.Press(Key.R);
        Game.Frames(2);
        Game.Press(Key.E);
        Game.Hold(Key.W);
        Game.Seconds(0.5f);
        Shoot(2, apart: 0.25f);
        Game.Seconds(3.5f);
        Shoot(2, apart: 0.25f);
        Game.Release(Key.W);
        Game.Press(Key.E);
        Yard.Turn(Game, 170, -30);
        Game.Seconds(0.5f);
        Shoot();
    }
}
