/*
 * Gives strips a fixed place and view for the boy through Stand, which has to come first because
 * it begins the game, and then fills his hand through Take.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The boy at work, through his own eyes.</summary>
internal abstract class HandsStrip : Strip
{
    protected void Stand(Vector3 place, float yaw, float pitch)
    {
        Begin(GameDifficulty.Ghost);
        PutBoy(place);
        Yard.Turn(Game, yaw, pitch);
    }

    protected void Take(string id, int count = 1)
    {
        var pockets = Boy.Need<PlayerInventory>();
        // What he holds is used up first.
        if (pockets.SelectedItem != null) pockets.ConsumeSelected();
        Assert.True(pockets.TryGrantStack(ItemObjects.Template(id), count, count) && pockets.SelectItem(id));
        Game.Seconds(0.5f);
    }
}
