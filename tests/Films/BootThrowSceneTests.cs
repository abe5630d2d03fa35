namespace Zumel.Tests;

public sealed class BootThrowSceneTests : IDisposable
{
    private readonly TestGame game = new(new() { Scene = BootThrowScene.Name, Draws = false });
    private readonly Phase5BootThrow piece;

    public BootThrowSceneTests()
    {
        game.Frames();
        piece = Scenes.Find<Phase5BootThrow>()!;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_boot_leaves_the_hand_passes_where_the_head_was_and_stays_where_it_lands()
    {
        var head = piece.friendAnimation!.Find(Bone.Head)!;
        Assert.InRange(Away(0, head, piece.missTarget!), 0, 0.3f);
        Assert.InRange(Away(3.16f, piece.boot!, piece.rightHand!), 0, 0.65f);
        Assert.True(Away(3.4f, piece.boot!, piece.rightHand!) > 1.5f);
        Assert.Equal(0, Away(4.61f, piece.boot!, piece.missTarget!), 0.001f);
        for (var time = 4.4f; time < 5; time += 0.02f) Assert.True(Away(time, piece.boot!, head) > 0.7f, $"It hits him at {time} s.");

        piece.Evaluate(5.5f);
        var landed = (piece.boot!.Position, piece.boot.Rotation);
        piece.Evaluate(6.6f);
        Assert.Equal(landed, (piece.boot.Position, piece.boot.Rotation));
        Assert.Equal(piece.landingHeight, piece.boot.Position.Y, 0.001f);

        float Away(float time, SceneObject one, SceneObject other)
        {
            piece.Evaluate(time);
            return Vector3.Distance(one.Position, other.Position);
        }
    }

    [Fact]
    public void Its_sounds_come_once_and_it_plays_again_when_switched_on_again()
    {
        for (var round = 0; round < 2; round++)
        {
            game.Until(() => piece.throwSound!.IsPlaying, within: 4);
            Assert.Equal(3.16f, piece.Elapsed, 0.04f);
            game.Until(() => piece.duckSound!.IsPlaying, within: 2);
            Assert.Equal(4.31f, piece.Elapsed, 0.04f);
            game.Seconds(3);
            Assert.Equal((6.6f, false, false), (piece.Elapsed, piece.throwSound!.IsPlaying, piece.duckSound!.IsPlaying));
            piece.Object.IsEnabled = false;
            piece.Object.IsEnabled = true;
        }
    }
}
