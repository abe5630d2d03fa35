/*
 * Plays one scalded bath from start to finish, moving the camera ahead of the father before each
 * stage. The waits are on his position, phase and clips, so the steps must stay in the order in
 * which he goes through them.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The father in too hot a bath: off the bench, out of the door, into the snow and up again.</summary>
internal sealed class BathBurnStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        // Zero rules out the dance that BathStrip asks for with 1.
        Dad.bathDanceChance = 0;
        Overheat(SendToBath());
        Watch(new(-38.2f, 2.4f, 10.6f), new(-39.6f, 1.8f, 7.6f), 58);
        ShootAt("BathStand", 0.7f);
        Watch(new(-35.4f, 2.4f, 5.4f), new(-33, 1.8f, 7.6f), 62);
        // He is moving toward greater X here, so the picture comes 0.3 seconds after he has passed
        // -33.2.
        Game.Until(() => Dad.Body.Position.X > -33.2f);
        Game.Seconds(0.3f);
        Shoot();
        Watch(new(-23.5f, 2.3f, 5.5f), new(-26.4f, 1.7f, 10));
        Game.Until(() => Dad.Body.Position.Z > 10);
        Shoot();
        Watch(new(-18.6f, 2.3f, 9.2f), new(-23, 1.2f, 13.3f));
        foreach (var share in (float[])[0.3f, 0.7f]) ShootAt("BathBurnDive", share);
        Watch(new(-20, 2.2f, 20), new(-23.8f, 0.7f, 15.4f));
        Game.Until(() => Dad.BathComedyPhase == "Roll");
        Game.Seconds(0.2f);
        Shoot(4, apart: 0.8f);
        Watch(new(-31, 1.8f, 15.6f), new(-26, 1.1f, 17.6f));
        ShootAt("BathBurnGetUpReady", 0.15f);
        foreach (var share in (float[])[0.4f, 0.72f]) ShootAt("BathBurnGetUp", share);
    }
}
