using static Zumel.Tests.Toybox;

namespace Zumel.Tests;

public class SandboxItemTests : SandboxTests
{
    private static readonly Vector3 inKitchen = new(10, 0.8f, -10.7f);
    private static readonly Vector3 kitchenFloor = new(7.8f, 0.7f, -10.2f);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_item_lies_before_him_and_can_be_taken(bool isIndoors)
    {
        BeginSandbox();
        var boy = new Chores(Game);
        boy.SendFatherAway();
        if (isIndoors) boy.Face(inKitchen, kitchenFloor);

        foreach (var entry in Director.Catalog!.entries.Where(entry => entry.kind == SandboxKind.Item))
        {
            Assert.Equal(1, Director.Spawn(entry, 1));
            var item = Items.Single();
            Game.Seconds(0.6f);
            var way = item.Object.Position - Boy.Object.Position;
            Assert.True(MathF.Abs(way.Y) < 1 && way.Length() < (isIndoors ? 4 : 9), $"{entry.id} lies at {way}");
            Assert.True(Chores.Pockets.TryPickup(item, select: true), entry.id);
            if (entry.hotWater) Assert.True(WaterBucketItem.HeldBy(Chores.Pockets)!.IsHot);
            else Assert.Equal(entry.id, Chores.Held);

            Director.Clear();
            Game.Frames(2);
            Assert.True(Chores.Held == null && Chores.Pockets.HeldVisual is not { IsActive: true }, entry.id);
        }
    }

    [Theory]
    [InlineData("gate_rag")]
    [InlineData("snow_shovel")]
    [InlineData("snow_boulder")]
    public void Batches_spread_out_with_none_inside_another(string id)
    {
        BeginSandbox();
        Tools.Spawn(id, 10);
        Assert.InRange(Items.Count, id == "gate_rag" ? 10 : 8, 10);
        Tools.Click("Spawn Selected");

        var shapes = Items.ConvertAll(item => item.Need<Shape>());
        foreach (var one in shapes)
            Assert.DoesNotContain(shapes, other => other != one && one.Bounds.Grown(-0.25f * one.Bounds.Size.Y).Overlaps(other.Bounds));
    }

    [Fact]
    public void Every_rocket_flies()
    {
        BeginSandbox();
        var boy = new Chores(Game);
        boy.FacePath();
        for (var rocket = 0; rocket < 3; rocket++)
        {
            boy.Fire(Game, Chores.OnPath + new Vector3(0, 10, 10));
            Assert.Null(Chores.Held);
            Game.Seconds(1);
        }
        Assert.True(Scenes.Find<FireworkRocketQuest>()!.Available);         // the one in the crate, too
    }

    [Fact]
    public void Filling_and_clearing_the_field_keeps_no_memory()
    {
        BeginSandbox();
        Director.SetRandomSkins(true);
        Cycle(10);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        Cycle(50);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 3_000_000);

        void Cycle(int times)
        {
            for (var i = 0; i < times; i++)
            {
                Conjure(CloneCard, 6);
                Conjure(SnowmanCard, 6);
                Conjure("potato", 10);
                Game.Frames(3);
                Director.Clear();
                Game.Frames();
            }
        }
    }
}
