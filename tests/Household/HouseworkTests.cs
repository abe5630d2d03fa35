namespace Zumel.Tests;

/// <summary>A run in which the boy works and the father keeps out of it.</summary>
public abstract class HouseworkTests : FatherTests
{
    private protected Chores Chores = null!;

    protected static PlayerInventory Pockets => Chores.Pockets;

    protected void BeginWork()
    {
        Begin(isPeaceful: true);
        Chores = new(Game);
        Chores.SendFatherAway();
    }

    protected void FillPockets()
    {
        while (Pockets.HasFreeSlot) Pockets.TryGrantStack(World.ItemObjects.Template("stick"), 1, int.MaxValue);
    }

    protected void Pause(float seconds)
    {
        Game.Press(Key.Escape);
        Assert.True(PauseMenu.IsPaused);
        Game.Seconds(seconds);
        Game.Press(Key.Escape);
        Game.Frames(2);
    }

    /// <summary>What may come between in the middle of any chore. Afterwards he is free again.</summary>
    protected void Interrupt(string how)
    {
        if (how == "pause") Pause(1);
        if (how == "long frames") Game.Frames(8, 0.5f);
        if (how != "capture") return;
        Boy.SetCinematicLock(true, this);
        Game.Seconds(1);
        Boy.SetCinematicLock(false, this);
    }

    protected static bool WasChore => Time.Since(Pockets.LastChoreAt) < 0.5f;
}
