using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Interface;

// The boards of brazier and bath as they call for water, and the chopping block.
internal static partial class Pages
{
    private static void WatchBrazier(TestGame game)
    {
        Work(game).FaceBrazier();
        while (Brazier.IsBurning) Brazier.Simulate(60);
        LightBrazier();
        Brazier.Simulate(Brazier.cookingSeconds);
        game.Seconds(0.2f);
        Assert.Contains(Seen(), label => label.Text == "Потуши мангал водой");
    }

    private static void WatchBath(TestGame game)
    {
        Work(game).FaceStones();
        while (!Bath.IsOverheated)
        {
            LightBath();
            Bath.Simulate(10, 0, 0);
        }
        game.Seconds(0.2f);
        Assert.Contains(Seen(), label => label.Text == "Вода в открытую топку");
    }

    private static void Chop(TestGame game)
    {
        if (Block.IsActive) return;
        Chores.Pockets.RemoveAllItems("firewood");
        var chores = Work(game);
        chores.FaceBlock();
        chores.Use();
        game.Seconds(0.4f);
        Assert.True(Block.IsActive);
    }
}
