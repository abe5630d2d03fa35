using Zumel.World;

namespace Zumel.Tests;

public class SnowmanTests
{
    private static (Yard Yard, SnowmanActivity Work) Begin(int snowballs)
    {
        var yard = new Yard(new Vector3(-17, 0.2f, 9));
        Assert.True(yard.Pockets.TryGrantStack(ItemObjects.Template("snowball"), snowballs, 7));
        yard.LookAlong(0, -35);
        return (yard, yard.Boy.Need<SnowmanActivity>());
    }

    /// <summary>Up and down the meadow, until the ball is done.</summary>
    private static void RollHome(Yard yard, SnowmanActivity work)
    {
        yard.Game.Hold(Key.W);
        for (var lane = 0; lane < 8 && work.Mode == SnowmanActivity.ActivityMode.Rolling; lane++)
        {
            yard.Game.Seconds(4);
            for (var turn = 0; turn < 18; turn++)
            {
                yard.Game.MoveMouse(new(50, 0));
                yard.Game.Frames(3);
            }
        }
        yard.Game.Release(Key.W);
    }

    [Fact]
    public void Four_snowballs_a_long_roll_and_a_few_sticks_make_a_snowman()
    {
        var (yard, work) = Begin(snowballs: 4);
        using var _ = yard;
        yard.Game.Press(Key.R);
        Assert.Equal(0, yard.Pockets.CountItem("snowball"));
        var ball = work.Draft!;
        Assert.Equal(0.85f, 2 * ball.Radius, 0.01f);

        yard.Game.Frames(2);
        yard.Game.Press(Key.E);
        Assert.Equal(SnowmanActivity.ActivityMode.Rolling, work.Mode);
        Assert.False(yard.Pockets.CanControl);
        yard.Game.Seconds(1);                   // standing still it does not grow
        Assert.Equal(0, ball.Progress01);
        yard.Walk(3);
        Assert.Equal(0.3f, ball.Progress01, 0.05f);
        yard.Game.Press(Key.E);                 // let go and taken up again
        yard.Game.Seconds(0.5f);
        yard.Game.Press(Key.E);
        Assert.Equal(0.3f, ball.Progress01, 0.05f);
        RollHome(yard, work);
        Assert.Equal("snow_boulder", yard.Pockets.SelectedItem?.ItemId);
        Assert.Equal(0.708f, yard.Pockets.SelectedItem!.Need<SphereShape>().Radius, 0.01f);

        yard.Stand(new(-12, 0.2f, 9));
        yard.LookAlong(0, -30);
        yard.Game.Press(Key.R);
        yard.Game.Frames(2);
        Assert.True(work.PlacementValid);
        yard.Game.Press(Key.MouseLeft);
        var snowman = work.Site!;
        Assert.Equal(1, snowman.Balls);
        Assert.Null(yard.Pockets.SelectedItem);
        Assert.True(Vector3.Dot(snowman.Object.Forward, yard.Boy.Object.Forward) < -0.9f);

        yard.Game.Frames(2);
        foreach (var id in new[] { "snow_boulder", "snow_boulder", "carrot", "stick", "branch" })
        {
            yard.Give(id);
            yard.LookAt(snowman.Object.Position + Vector3.UnitY * 0.9f);
            yard.Game.Press(id == "snow_boulder" ? Key.R : Key.E);
            Assert.Equal(0, yard.Pockets.CountItem(id));
        }
        Assert.True(snowman.Complete);
        Assert.True(AchievementProgressManager.HasFlag(AchievementProgressManager.FlagKey("snowman_built")));

        yard.Give("snow_boulder");             // there is only one snowman in a run
        yard.LookAlong(180, -30);
        yard.Game.Press(Key.R);
        Assert.Equal(SnowmanActivity.ActivityMode.Normal, work.Mode);
    }

    [Fact]
    public void Three_snowballs_are_too_few()
    {
        var (yard, work) = Begin(snowballs: 3);
        using var _ = yard;
        yard.Game.Press(Key.R);
        Assert.Null(work.Draft);
        Assert.Equal(3, yard.Pockets.CountItem("snowball"));
    }

    [Fact]
    public void A_boulder_is_thrown_with_both_arms()
    {
        var (yard, work) = Begin(snowballs: 1);
        using var _ = yard;
        yard.Give("snow_boulder");
        yard.LookAlong(0, 10);
        var before = Snowballs.SnowballProjectile.ImpactCount;
        yard.Game.Press(Key.MouseLeft);
        Assert.True(work.Throwing);
        yard.Game.Until(() => Snowballs.SnowballProjectile.ImpactCount == before + 1, within: 4);
        Assert.Equal(0, yard.Pockets.CountItem("snow_boulder"));
        Assert.False(work.Throwing);
    }

    [Fact]
    public void Taken_by_a_film_he_lets_go_of_the_ball()
    {
        var (yard, work) = Begin(snowballs: 4);
        using var _ = yard;
        yard.Game.Press(Key.R);
        yard.Game.Frames(2);
        yard.Game.Press(Key.E);
        Assert.Equal(SnowmanActivity.ActivityMode.Rolling, work.Mode);
        yard.Boy.SetCinematicLock(true, this);
        yard.Game.Frames(2);
        yard.Boy.SetCinematicLock(false, this);
        yard.Game.Frames(2);
        Assert.Equal(SnowmanActivity.ActivityMode.Normal, work.Mode);
        Assert.True(yard.Pockets.CanControl);
        Assert.NotNull(work.Draft);
    }
}
