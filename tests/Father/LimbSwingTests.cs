namespace Zumel.Tests;

public sealed class LimbSwingTests : IDisposable
{
    private readonly TestGame game = new(new() { Draws = false });
    private readonly Limb arm;

    public LimbSwingTests()
    {
        var figure = Models.Place(Scenes.Active.Create("Yard"), "father_house", default, Quaternion.Identity)!;
        figure.Add<LimbSwing>();
        arm = figure.Need<Skeleton>().Arm(left: false);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0.02f, 1), InlineData(0.1f, 1)]
    [InlineData(0.02f, 6)]                  // the largest clone of the sandbox
    public void An_elbow_swings_to_its_other_side_while_the_hand_stays_where_it_is(float frame, float size)
    {
        var fastest = 5.5f * size;          // m/s
        arm.Upper.Above<Skeleton>()!.Object.LocalScale = new(size);
        var held = arm.Upper.Position + new Vector3(0.2f, -0.2f, 0.6f) * size;

        Reach(Vector3.Up);
        var above = arm.Lower.Position;
        for (var passed = 0f; passed < 0.5f; passed += frame)
        {
            var before = arm.Lower.Position;
            Reach(-Vector3.Up);
            Assert.True(Vector3.Distance(before, arm.Lower.Position) < fastest * frame, $"{before} to {arm.Lower.Position} after {passed} s");
        }
        Assert.True(above.Y - arm.Lower.Position.Y > 0.5f * size, $"{above} to {arm.Lower.Position}");

        void Reach(Vector3 side)
        {
            arm.Reach(held, arm.Upper.Position + side * size, 1);
            game.Frames(1, frame);
            Assert.True(Vector3.Distance(held, arm.End.Position) < 0.001f, $"{held} is held at {arm.End.Position}");
        }
    }

    [Fact]
    public void An_arm_that_swings_as_a_whole_stays_as_it_is_posed()
    {
        const float pace = 15;              // degrees a frame
        var stretched = Rotation.Between(arm.End.Position - arm.Lower.Position, arm.Lower.Position - arm.Upper.Position);
        arm.Lower.Rotation = Rotation.About(Vector3.Up, -pace) * stretched * arm.Lower.Rotation;
        for (var turned = 0f; turned < 90; turned += pace)
        {
            arm.Upper.Rotation = Rotation.About(Vector3.Up, pace) * arm.Upper.Rotation;
            var posed = arm.Upper.Rotation;
            game.Frames();
            Assert.InRange(Rotation.Angle(posed, arm.Upper.Rotation), 0, 1);
        }
    }
}
