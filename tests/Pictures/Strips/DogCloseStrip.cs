/*
 * Waits for the fight and circles the pair at six angles, letting 0.9 seconds of it pass before
 * each picture. The base gets zeros because its two distances serve only the Play replaced here.
 */
namespace Zumel.Tests.Pictures;

/// <summary>Hands, muzzle and paws at arm's length, from all round.</summary>
internal sealed class DogCloseStrip() : DogFightStrip(0, 0)
{
    protected override void Play()
    {
        SetDogOnHim();
        Game.Until(() => Dad.DogPairStage == DogStage.Fight, within: 90);
        var pair = Dad.Romp.dogPairRoot!;
        foreach (var angle in (float[])[90, 45, 0, -45, -90, -130])
        {
            Game.Seconds(0.9f);
            Watch(pair.PointToWorld(Rotation.Euler(0, angle, 0) * new Vector3(0, 2.2f, 2.3f)), pair.PointToWorld(new(0, 1.1f, 0)));
            Shoot();
        }
    }
}
