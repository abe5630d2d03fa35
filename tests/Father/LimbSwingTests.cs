namespace Zumel.Tests;

public sealed class LimbSwingTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });
    private readonly SceneObject shoulder;
    private readonly SceneObject elbow;
    private readonly SceneObject hand;

    public LimbSwingTests()
    {
        var figure = Models.Place(Scenes.Active.Create("Yard"), "father_house", default, Quaternion.Identity)!;
        figure.Add<LimbSwing>();
        var bones = figure.Need<Skeleton>();
        shoulder = bones.Find(Bone.RightUpperArm)!;
        elbow = bones.Find(Bone.RightLowerArm)!;
        hand = bones.Find(Bone.RightHand)!;
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0.02f, 1), InlineData(0.1f, 1)]
    [InlineData(0.02f, 6)]                  // the largest clone of the sandbox
    public void An_elbow_swings_to_its_other_side_while_the_hand_stays_where_it_is(float frame, float size)
    {
        var fastest = 5.5f * size;          // m/s
        shoulder.Above<Skeleton>()!.Object.LocalScale = new(size);
        var held = shoulder.Position + new Vector3(0.2f, -0.2f, 0.6f) * size;

        Reach(Vector3.Up);
        var above = elbow.Position;
        for (var passed = 0f; passed < 0.5f; passed += frame)
        {
            var before = elbow.Position;
            Reach(-Vector3.Up);
            Assert.True(Vector3.Distance(before, elbow.Position) < fastest * frame, $"{before} to {elbow.Position} after {passed} s");
        }
        Assert.True(above.Y - elbow.Position.Y > 0.5f * size, $"{above} to {elbow.Position}");

        void Reach(Vector3 side)
        {
            LimbReach.Solve(shoulder, elbow, hand, held, shoulder.Position + side * size, 1);
            game.Frames(1, frame);
            Assert.True(Vector3.Distance(held, hand.Position) < 0.001f, $"{held} is held at {hand.Position}");
        }
    }

    [Fact]
    public void An_arm_that_swings_as_a_whole_stays_as_it_is_posed()
    {
        const float pace = 15;              // degrees a frame
        var stretched = Rotation.Between(hand.Position - elbow.Position, elbow.Position - shoulder.Position);
        elbow.Rotation = Rotation.About(Vector3.Up, -pace) * stretched * elbow.Rotation;
        for (var turned = 0f; turned < 90; turned += pace)
        {
            shoulder.Rotation = Rotation.About(Vector3.Up, pace) * shoulder.Rotation;
            var posed = shoulder.Rotation;
            game.Frames();
            Assert.InRange(Rotation.Angle(posed, shoulder.Rotation), 0, 1);
        }
    }
}
