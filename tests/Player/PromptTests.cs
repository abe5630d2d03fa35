using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

/// <summary>A prompt is a promise: wherever E is offered, the press does something.</summary>
public sealed class PromptTests : HouseworkTests
{
    private const float Nearest = 0.9f;         // m over the ground
    private const float Farthest = 5;
    private const float Step = 0.2f;            // m

    [Fact]
    public void E_is_offered_only_where_it_works()
    {
        BeginWork();
        WarmTheBath();
        Bath.Stove!.FireboxDoor!.Open();
        Chores.Pot.heating!.AddFuel();
        var cabinet = Scenes.Find<Interaction.TelevisionCabinetDoors>()!;
        var beforeCabinet = cabinet.Object.PointToWorld(new(0, 0, 2));
        var offers = 0;

        // What he holds, where he stands when he is near, and what he looks at.
        (string Held, Vector3 Near, Vector3 Look)[] cases =
        [
            (WaterBucketItem.WaterId, Chores.AtStove, Chores.Pot.Object.Position),
            ("carrot", Chores.AtStove, Chores.Pot.Object.Position),
            ("firewood", Chores.AtStove, Chores.Firebox),
            ("firewood", AtBathStove, Firebox.PourPoint),
            (WaterBucketItem.WaterId, AtBathStove, Firebox.PourPoint),
            (WaterBucketItem.WaterId, AtBathStove, Stones.PourPoint),
            ("firewood", AtBrazier, Brazier.PourPoint),
            ("carrot_seeds", Chores.Bed.Object.Position - Vector3.Forward * 2.3f, Chores.Bed.cells[0].Object.Position),
            (WaterBucketItem.WaterId, Chores.Bed.Object.Position - Vector3.Forward * 2.3f, Chores.Bed.cells[0].Object.Position),
            ("", beforeCabinet, cabinet.leftDoor!.Bounds.Center),
            ("", beforeCabinet, cabinet.cabinetBack!.Bounds.Center),     // from above he sees only its top
            (WaterBucketItem.WaterId, Outhouse.Inside, Outhouse.Rim),
        ];
        foreach (var (held, near, look) in cases)
        {
            var way = (near - look).Flat.Normalized;
            for (var away = Nearest; away < Farthest; away += Step)
            {
                Chores.Pot.ClearRecipe();
                Take(held);
                Chores.Face((look + way * away) with { Y = near.Y }, look);
                if (!Pockets.Prompt.Contains("E (")) continue;
                var what = $"{held} at {away:0.0} m, {Chores.Prompt}";
                var before = Trace();
                Chores.Use();
                Game.Seconds(0.3f);
                Assert.True(before != Trace(), what);
                offers++;
                Game.Until(() => Pockets.CanControl, within: 6);
            }
        }
        Assert.True(offers > 60, $"{offers} offers");
    }

    [Fact]
    public void Who_pours_his_bucket_out_is_not_asked_for_one()
    {
        BeginWork();
        LightBrazier();
        Brazier.Simulate(Brazier.cookingSeconds);
        LightBath();
        Bath.Simulate(Bath.WarmupSeconds + 0.1f, insideOpen: 0, outsideOpen: 0);
        Bath.Stove!.FireboxDoor!.Open();
        (Vector3 Stand, Vector3 Look)[] places =
            [(AtBrazier, Brazier.PourPoint), (Outhouse.Inside, Outhouse.Rim), (AtBathStove, Stones.PourPoint)];
        foreach (var (stand, look) in places)
        {
            Chores.GiveWater();
            Chores.Face(stand, look);
            Game.Press(Key.E);
            for (var frame = 0; frame < 100; frame++, Game.Frames()) Assert.DoesNotContain("ведро", Pockets.Prompt);
            Assert.Equal(WaterBucketItem.EmptyId, Chores.Held);
        }
        Chores.FaceFirebox();
        Assert.StartsWith("Нужны дрова", Pockets.Prompt);
    }

    private void Take(string id)
    {
        for (var slot = 0; slot < PlayerInventory.Capacity; slot++) Pockets.GetItem(slot)?.Object.Destroy();
        Game.Frames();
        if (id == WaterBucketItem.WaterId) Chores.GiveWater();
        else if (id != "") Chores.Give(id);
    }

    /// <summary>What a press could change.</summary>
    private string Trace() =>
        $"{Pockets.CanControl} {Chores.Held} {Pockets.SelectedItem?.Quantity} {Pockets.InteractionTarget?.Name} {Chores.Prompt} "
        + Pockets.PromptKeys;
}
