/*
 * Sets the dog on the father and shoots the romp stage by stage from one camera, placed relative
 * to the pair's root. SetDogOnHim and ShootIn also serve the derived strips, which bring their own
 * Play.
 */
using static Zumel.Tests.Kennel;

namespace Zumel.Tests.Pictures;

/// <summary>The romp from the leap to the getting up, seen from so many metres before the father and to his right.</summary>
internal class DogFightStrip(float ahead, float aside) : Strip
{
    protected override void Play()
    {
        SetDogOnHim();
        Game.Until(() => Dad.DogPairStage == DogStage.Jump, within: 90);
        var pair = Dad.Romp.dogPairRoot!;
        Watch(pair.PointToWorld(new(aside, 2.2f, ahead)), pair.PointToWorld(new(0.3f, 1.15f, 0.2f)), fieldOfView: 38);
        ShootIn(DogStage.Jump, 0.15f, 0.4f, 0.7f);
        ShootIn(DogStage.Fight, 0.125f, 0.19f);
        ShootIn(DogStage.Push, 0.8f);
        ShootIn(DogStage.Throw, 0.4f);
        ShootIn(DogStage.Land, 0.5f);
        ShootIn(DogStage.GetUp, 0.22f, 0.6f, 0.9f);
        Game.Seconds(0.5f);
        Shoot();
    }

    /// <summary>
    /// Feeds the dog before the cut begins, and gives the cut a second before the boy is moved off
    /// to the stove.
    /// </summary>
    protected void SetDogOnHim()
    {
        Begin(GameDifficulty.Ghost);
        var boy = new Chores(Game);
        boy.FeedDog();
        boy.BeginCut();
        Game.Seconds(1);
        PutBoy(Chores.AtStove);
        PutFatherInTheYard(new(26, 0, -25.5f));
    }

    /// <summary>
    /// Shares must rise, since each wait needs the same stage still running: 0.15, 0.4 and 0.7 are
    /// met in turn during one jump.
    /// </summary>
    protected void ShootIn(string stage, params float[] shares)
    {
        foreach (var share in shares)
        {
            Game.Until(() => Dad.DogPairStage == stage && Dad.DogPairProgress >= share, within: 120);
            Shoot();
        }
    }
}
