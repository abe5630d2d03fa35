/*
 * Poses two still figures for each picture until every value of ZumelSkin has been shown. Clip,
 * progress and turn are the same for all, so only the costume differs.
 */
namespace Zumel.Tests.Pictures;

/// <summary>All that he can wear in one pose, two costumes to a frame.</summary>
internal sealed class CostumesStrip(string clip, float progress, float turn) : Strip
{
    private const float Apart = 2.9f;           // m

    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        Stage.Clean();
        var middle = Ground.Under(new(-10.5f, 0, 5), Plan.Estate) + Vector3.Up * 0.15f;
        Watch(middle + new Vector3(0, 2.6f, 7.5f), middle + Vector3.Up * 1.7f, fieldOfView: 29);
        foreach (var pair in Enum.GetValues<ZumelSkin>().Chunk(2))
        {
            var stage = new Stage();
            foreach (var skin in pair)
            {
                // Half of 2.9 puts each figure 1.45 m from the middle; an odd last skin stands
                // alone on the first side.
                var place = middle + Vector3.Right * Apart * (skin == pair[0] ? 0.5f : -0.5f);
                CostumeObjects.Dress(stage.Figure("father_winter", "father/" + clip, progress, place, turn, "Angry").Object).SetSkin(skin);
            }
            Game.Frames(2);
            Shoot();
            stage.Clear();
        }
    }
}
