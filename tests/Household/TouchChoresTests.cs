using static Zumel.Tests.Chores;

namespace Zumel.Tests;

/// <summary>The same work with the round buttons of a phone.</summary>
public sealed class TouchChoresTests
{
    [Fact]
    public void He_draws_water_pours_it_and_reads_the_journal_beside_his_buttons()
    {
        using var yard = new Yard(touch: true);
        var chores = new Chores(yard.Game);
        chores.SendFatherAway();
        chores.FaceWell();
        Assert.Equal("Нужно пустое ведро", Prompt);
        chores.Give(WaterBucketItem.EmptyId);
        chores.DrawWater();
        chores.FacePath();
        chores.Use();
        yard.Game.Seconds(1.2f);
        Assert.Equal(1, Scenes.Find<DaruzSnow>()!.FrozenBlockCount);

        chores.DrawWater();
        chores.FacePot();
        var journal = MechanicsJournalHUD.Active!;
        yard.Game.Click(journal.journalButton);
        yard.Game.Frames(2);
        var panel = journal.panel.Need<UiRect>().Screen;
        Assert.Equal(Pockets.hud!.ActionButton.Rect.Screen.X - 12, panel.X + panel.Width, 1f);
        yard.Game.Click(journal.closeButton);
        Assert.False(journal.IsOpen);
        chores.Use();
        yard.Game.Until(() => Pot.HasWater, within: 1);
    }
}
