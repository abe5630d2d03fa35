/*
 * Follows the father from the rack through the bath door to the bench, with a new camera place for
 * each stage. Waiting on his phase, outfit and door keeps the camera moves in step with him.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The father in the bath: at its rack, at its door, dancing, and on the bench with the whisk.</summary>
internal sealed class BathStrip : Strip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        // The BathDance pictures below need him to dance, so it is not left to luck.
        Dad.bathDanceChance = 1;
        SendToBath();
        Game.Until(() => Dad.Phase == DadPhase.Dressing, within: 30);
        // Taken once, where he stands now; the point does not follow him afterwards.
        var chest = Dad.Body.Position + Vector3.Up * 1.8f;
        Watch(new(-31.4f, 2.4f, 7.6f), chest, 62);
        foreach (var share in (float[])[0.3f, 0.7f, 0.95f]) ShootAt("ChangeClothes", share);
        Watch(new(-31.4f, 2.4f, 5.6f), new(-35.6f, 2, 8.2f), 56);
        Game.Until(() => Dad.CurrentOutfit == DadOutfit.Bath && Dad.BathDoors.bathDoorPausedAgent, within: 30);
        Game.Seconds(0.5f);
        Shoot();
        Watch(new(-37.1f, 2.5f, 10.6f), new(-39.2f, 1.9f, 7.6f), 56);
        foreach (var share in (float[])[0.1f, 0.79f]) ShootAt("BathDance", share);
        Watch(new(-37.7f, 2.4f, 6.8f), new(-40.5f, 1.7f, 7.3f), 54);
        foreach (var share in (float[])[0.5f, 0.64f]) ShootAt("BathTakeWhisk", share);
        foreach (var share in (float[])[0.31f, 0.4f]) ShootAt("BathChest", share);
        ShootAt("BathBelly", 0.4f);
        ShootAt("BathRest", 0.4f);
    }
}
