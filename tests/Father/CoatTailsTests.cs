namespace Zumel.Tests;

public class CoatTailsTests
{
    [Fact]
    public void The_hem_of_every_long_coat_follows_the_knee_that_he_lifts_and_falls_again()
    {
        using var game = new TestGame(new() { Draws = false });
        var figure = Models.Place(Scenes.Active.Create("Yard"), "father_winter", default, Quaternion.Identity)!;
        var bones = figure.Need<Skeleton>();
        var switcher = CostumeObjects.Dress(figure);
        foreach (var skin in (ZumelSkin[])[ZumelSkin.Original, ZumelSkin.Tsar, ZumelSkin.Santa])
        {
            Assert.True(switcher.TrySetSkin(skin));
            Assert.Equal((0, 0), Hem("Idle", 0));
            var (left, right) = Hem("AngryStomp", 0.2f);
            Assert.True(left < 0.02f && right > 0.2f, $"{skin}: {left:0.00} and {right:0.00} m");
            Assert.Equal((0, 0), Hem("Idle", 0));
        }

        // How far the coat has been drawn down over each thigh, in metres.
        (float Left, float Right) Hem(string clip, float progress)
        {
            var motion = Resources.Load<MotionClip>("motion/father/" + clip)!;
            bones.Apply(motion, motion.Length * progress);
            game.Frames();
            return (Drawn("LeftLap"), Drawn("RightLap"));
        }

        float Drawn(string shape)
        {
            var coat = switcher.TargetRenderer!;
            var index = coat.MorphIndex(shape);
            return coat.GetMorph(index) / 100 * coat.Mesh!.Morphs[index].Points.Max(way => way.Length());
        }
    }
}
