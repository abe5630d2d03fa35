namespace Zumel.Tests.Pictures;

/// <summary>The slap through the boy's eyes: the grab, the word, the wind-up, the blow, and the world from the ground.</summary>
internal sealed class SlapStrip : Strip
{
    protected override void Play()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 5));
        PutBoy(new(-12, 0.3f, 9));
        Aim(Dad.Body.Position + Vector3.Up * 2);
        Dad.ReceiveSnowball(Boy.Object);
        ShootAt("AggressiveGrab", 0.25f);
        ShootAt("AggressiveGrab", 1.5f);
        ShootAt("AggressiveSlap", 0.26f);
        ShootAt("AggressiveSlap", 0.35f);
        Game.Until(() => Dad.State == "После пощёчины: игрок поднимается");
        Game.Seconds(0.1f);
        Shoot(2, apart: 0.9f);
    }
}
