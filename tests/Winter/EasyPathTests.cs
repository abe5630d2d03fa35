namespace Zumel.Tests;

/// <summary>What the path forgives a boy on Easy.</summary>
public class EasyPathTests : FatherTests
{
    [Theory]
    [InlineData(GameDifficulty.Easy, 1, true), InlineData(GameDifficulty.Easy, 3, false), InlineData(GameDifficulty.Normal, 1, false)]
    public void On_Easy_a_stroke_also_takes_the_piece_beside_him(GameDifficulty difficulty, float fromPath, bool isTaken)
    {
        var pieces = 0;
        Begin(difficulty, isPeaceful: true);
        Scenes.Find<DaruzSnow>()!.ShovelBlockCleared.Add(_ => pieces++);
        GiveBoy(ItemIds.SnowShovel);
        PutBoy(new(8.4f + DaruzPathLayout.Width / 2 + fromPath, 0.3f, -30));
        Yard.Turn(Game, yaw: 180, pitch: -25);
        Game.Frames(2);
        Game.Hold(Key.MouseLeft);
        Game.Hold(Key.W);
        Game.Seconds(6);
        Assert.Equal(isTaken, pieces >= 3);
        Assert.Equal(isTaken, pieces > 0);
    }
}
