using Zumel.Snowballs;
using Zumel.World;

namespace Zumel.Tests;

public class ThrowingTests
{
    private static Yard WithMaker(Vector3 place, float yaw = 0)
    {
        var yard = new Yard();
        yard.Stand(place, yaw);
        Assert.True(yard.Pockets.TryGrantStack(ItemObjects.Template("snowball_maker"), 1, 1));
        return yard;
    }

    private static void Scoop(Yard yard)
    {
        yard.Game.Press(Key.MouseLeft);
        yard.Game.Seconds(1.3f);
    }

    [Fact]
    public void He_scoops_seven_snowballs_and_no_more()
    {
        using var yard = WithMaker(Yard.Meadow);
        yard.LookAlong(0, -35);
        for (var count = 1; count <= 7; count++)
        {
            Scoop(yard);
            Assert.Equal(count, yard.Pockets.CountItem("snowball"));
        }
        yard.Game.Press(Key.MouseLeft);
        Assert.Equal("Нет места для снежков", yard.Pockets.Prompt);
        yard.Game.Seconds(1.3f);
        Assert.Equal(7, yard.Pockets.CountItem("snowball"));
    }

    [Fact]
    public void A_path_gives_snow_until_it_is_cleared()
    {
        using var yard = WithMaker(new(8.4f, 0.2f, -40), 180);
        yard.LookAlong(180, -60);
        Scoop(yard);
        Assert.Equal(1, yard.Pockets.CountItem("snowball"));

        yard.Clear(new(8.4f, 0, -32), new(8.4f, 0, -48));
        Scoop(yard);
        Assert.Equal(1, yard.Pockets.CountItem("snowball"));
        Assert.Equal(PlayerSurfaceKind.ClearedPath, yard.Boy.CurrentSurface);
    }

    // Over the pickets to the square; into the wall of boards; at a wall right before his nose.
    [Theory]
    [InlineData(5, 22, 2, 36)]
    [InlineData(-25, 18, 1.5f, 24.4f)]
    [InlineData(44, 23.6f, 0, 24.4f)]
    public void A_snowball_flies_at_eighteen_metres_a_second_and_bursts_where_it_lands(float x, float z, float pitch, float bursts)
    {
        using var yard = new Yard();
        yard.Stand(new(x, 0.2f, z));
        Assert.True(yard.Pockets.TryGrantStack(ItemObjects.Template("snowball"), 3, 7));
        yard.LookAlong(0, pitch);
        var before = SnowballProjectile.ImpactCount;
        yard.Game.Press(Key.MouseLeft);
        yard.Game.Until(() => yard.Pockets.CountItem("snowball") == 2, within: 1);
        if (bursts - z > 2)
        {
            var ball = Scenes.FindAll<SnowballProjectile>().Find(b => b.IsFlying)!;
            Assert.Equal(18, ball.Need<Body>().Velocity.Length(), 0.5f);
        }
        yard.Game.Until(() => SnowballProjectile.ImpactCount == before + 1, within: 3);
        var burst = Scenes.Find<SnowballImpactFx>()!;
        Assert.InRange(burst.Object.Position.Z, bursts - 1, bursts + 1);
        yard.Game.Seconds(3);
        Assert.Equal(0, SnowballImpactFx.ActiveCount);
    }

    [Fact]
    public void Losing_the_window_in_the_middle_of_a_throw_costs_no_snowball_twice()
    {
        using var yard = new Yard(Yard.Meadow);
        Assert.True(yard.Pockets.TryGrantStack(ItemObjects.Template("snowball"), 3, 7));
        yard.Game.Hold(Key.W);
        yard.Game.Press(Key.MouseLeft);
        yard.Game.Seconds(0.1f);
        yard.Game.Focus(false);
        yard.Game.Seconds(1.5f);
        var place = yard.Place;
        yard.Game.Focus(true);
        yard.Game.Release(Key.W);
        yard.Game.Seconds(0.5f);
        Assert.True((yard.Place - place).Flat.Length() < 0.1f);
        Assert.InRange(yard.Pockets.CountItem("snowball"), 2, 3);
        Assert.False(yard.Boy.Need<SnowballEquipment>().IsThrowing);

        var left = yard.Pockets.CountItem("snowball");
        if (!Input.IsMouseLocked) yard.Game.Press(Key.MouseLeft);       // takes the mouse back, and throws nothing
        yard.Game.Seconds(0.5f);
        Assert.Equal(left, yard.Pockets.CountItem("snowball"));
        yard.Game.Press(Key.MouseLeft);
        yard.Game.Seconds(0.5f);
        Assert.Equal(left - 1, yard.Pockets.CountItem("snowball"));
    }

    [Fact]
    public void A_tool_thrown_over_the_fence_comes_back_to_where_he_stood()
    {
        using var yard = new Yard();
        yard.Stand(new(5, 0.2f, 20));
        var hammer = yard.Lay("hammer", yard.Place);
        hammer.Release(yard.Eye + Vector3.UnitZ, Quaternion.Identity, new(0, 6, 9));
        yard.Game.Seconds(3);
        Assert.True(hammer.Object.Position.Z > 24.4f);
        yard.Game.Seconds(12);
        Assert.True((hammer.Object.Position - yard.Place).Flat.Length() < 1.5f, $"{hammer.Object.Position}");
        Assert.True(yard.Pockets.TryPickup(hammer, select: true));
    }
}
