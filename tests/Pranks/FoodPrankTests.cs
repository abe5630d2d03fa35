namespace Zumel.Tests;

/// <summary>What the tests of cushion, spoiled soup and pickle share.</summary>
public abstract class FoodPrankTests : MealTests
{
    private protected Chores Hands => field ??= new(Game);

    /// <summary>Until the prank comes off his mood stays at 40. It costs 10 of that and pays 15 coins.</summary>
    protected void CostsAndPays(Func<bool> comesOff)
    {
        var coins = 0;
        Game.Until(() =>
        {
            if (comesOff()) return true;
            Mood.SetMood(40);
            coins = Run.CoinsEarned;
            return false;
        }, within: 90);
        Assert.Equal((30, coins + 15), (Mood.Mood, Run.CoinsEarned));
    }

    /// <summary>The boy spoils a pot and gets out of the way; the father comes to eat.</summary>
    protected void ServeHim(string prankItem)
    {
        Dad.IsEnabled = false;
        Hands.SpoilSoup(prankItem);
        PutBoy(new(10, 0.1f, -95));
        Dad.IsEnabled = true;
    }
}
