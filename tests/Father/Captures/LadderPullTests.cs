using static Zumel.Tests.CaptureScenes;
using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

public sealed class LadderPullTests : FatherTests
{
    private const float HallFloor = 0.72f;

    private void Climb(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Mood.SetMood(80);
        var boy = new Chores(Game);
        StandFather(new(-10.5f, 0, 8), default);
        boy.MendLadder(Game);
        boy.Use();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2.2f)]
    [InlineData(3.2f)]                          // his head is in the attic already
    public void Seen_on_the_ladder_he_is_pulled_down_lands_on_his_side_and_is_slapped(float height)
    {
        Climb();
        Game.Until(() => Boy.Object.Position.Y >= HallFloor + height - 0.1f);
        StandFather(height > 0 ? Ladder.InterceptPoint : InHall, Rungs);
        Game.Until(() => Dad.Is(DadBusy.Angry), within: 0.3f);
        Game.Until(() => Dad.State == "Сдёргивает с лестницы", within: 4);
        var eye = Boy.cameraTransform!;
        Assert.True(eye.Position.Y > HallFloor + 2);

        var referee = new Soak.Referee(Assert.Fail);        // he watches his father's leap
        var miss = float.PositiveInfinity;
        for (var caughtAt = eye.Position; Dad.Is(DadBusy.LadderPull);)
        {
            var hand = Dad.Arms.Palm(left: true) - caughtAt;
            miss = MathF.Min(miss, (hand with { Y = MathF.Min(0, hand.Y + 1.8f) }).Length());       // from his body, down to the ankles
            Assert.True(Vector3.Distance(eye.Position, Dad.Eye) > 0.6f);
            Game.Frames();
            referee.Look();
        }
        Assert.InRange(miss, 0, 0.5f);
        Assert.Equal(HallFloor, Dad.Body.Position.Y, 0.05f);
        Assert.Equal(HallFloor + 0.2f, eye.Position.Y, 0.05f);
        Assert.True(MathF.Abs(eye.Right.Y) > 0.3f);
        Game.Until(() => !Run.CaptureInProgress, within: 15);
        Assert.InRange(Vector3.Distance(Boy.Object.Position, Ladder.BottomPosition), 0, 0.15f);
        Game.Until(() => Boy.AcceptsGameplayInput, within: 4);
        Assert.Equal((2, false, false), (Run.RemainingLives, Ladder.IsOccupied, Ladder.hatch.IsOpen));
    }

    [Theory]
    [InlineData(GameDifficulty.Normal, false)]
    [InlineData(GameDifficulty.Ghost, true)]
    public void Behind_his_back_or_as_a_ghost_he_gets_to_the_attic(GameDifficulty difficulty, bool isWatched)
    {
        Climb(difficulty);
        StandFather(InHall, isWatched ? Rungs : InHall - Vector3.Right);
        Game.Until(() => !Ladder.IsOccupied);
        Assert.Equal((true, false), (Ladder.IsPlayerAbove(Boy), Dad.Is(DadBusy.Angry)));
    }
}
