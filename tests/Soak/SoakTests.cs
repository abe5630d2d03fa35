namespace Zumel.Tests.Soak;

/// <summary>A few minutes of what ./soak does for hours.</summary>
public class SoakTests
{
    [Theory]
    [InlineData("Daruz", 1)]
    [InlineData("Daruz", 2)]
    [InlineData("MainMenu", 3)]
    public void Nothing_fails_whatever_the_player_does(string scene, int seed)
    {
        using var game = new TestGame(new() { Scene = scene, Seed = seed, Draws = false });
        new RandomPlayer(game, new(seed), Assert.Fail).Play(seconds: 60);
    }
}
