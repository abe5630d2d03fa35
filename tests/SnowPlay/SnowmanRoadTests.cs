using Zumel.Survival;
using Zumel.Tests.Interface;
using Zumel.Tests.Soak;
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests;

/// <summary>From the menu to the snowman's ending with keys and mouse alone: nothing is given to the boy, and he walks every step.</summary>
public sealed class SnowmanRoadTests : IDisposable
{
    private static readonly Vector3 meadow = new(-17, 0, 9);
    private static readonly Vector3 snowmansPlace = new(-12, 0, 9);

    private readonly TestGame game = new(new() { Scene = "MainMenu", Language = "ru", Draws = false });
    private Pilot pilot = null!;

    private static SnowmanActivity Work => Boy.Need<SnowmanActivity>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Ladder_key_scroll_and_snowman_lead_to_freedom()
    {
        pilot = new(game, new Referee(Assert.Fail).Look);
        game.Frames(2);
        game.Click("Играть");
        game.Choose("Призрак");
        game.Click("Начать");
        game.Until(() => IsFree, within: 90);
        pilot.Wait(0.5f);

        MendLadder();
        FindKey();
        FreeParrot();
        GrowCarrot();
        BuildSnowman();

        Take("snowman_spell");
        UseFrom(Place, Work.Site!.Object.Position + Vector3.Up);
        pilot.Wait(2);
        var talk = Scenes.Find<SnowmanDialogue>()!;
        Assert.True(pilot.Use(talk, () => talk.Object.Position + Vector3.Up * 2, near: 3));
        pilot.Wait(0.3f);
        Assert.True(pilot.Click("Выбраться на свободу"));
        game.Until(() => Visitor.Reads("Живой снеговик"), within: 90);
        Assert.Equal(EndingId.LivingSnowman, GameRunState.Active!.Result!.Ending);
    }

    private void Take(string id) => Assert.True(pilot.Take(id), $"He does not get the {id}; he is at {Place}.");

    private void UseFrom(Vector3 stand, Vector3 thing, Key key = Key.E)
    {
        Assert.True(pilot.WalkTo(stand), $"He does not get from {Place} to {stand}.");
        pilot.Wait(0.4f);
        pilot.LookAt(thing);
        pilot.Wait(0.1f);
        pilot.Press(key);
        pilot.Wait(0.7f);
    }

    private void MendLadder()
    {
        Take("hammer");
        Take("repair_board");
        for (var i = 0; i < 10 && Pockets.CountItem("repair_board") < AtticLadderRepair.RequiredBoards; i++)
        {
            var board = Scenes.FindAll<InventoryItem>().Find(item => item.ItemId == "repair_board" && !item.Owner.Alive)!;
            UseFrom(Place, board.Below<Shape>()!.Bounds.Center);
        }
        for (var i = 0; i < 12 && Ladder.NeedsRepair; i++)
        {
            Take(Repair.ReadyForHammer ? "hammer" : "repair_board");
            UseFrom(AtLadder, Rungs);
        }
        Assert.False(Ladder.NeedsRepair);
        pilot.Press(Key.G);
    }

    private void FindKey()
    {
        var key = ParrotTests.Quest.SpawnedKey!.Object.Position;
        UseFrom(key + Vector3.Forward * 1.7f, key);
        UseFrom(Place, key);
        Take("cage_key");
    }

    private void FreeParrot()
    {
        Climb(AtLadder);
        UseFrom(ParrotTests.AtCage, ParrotTests.CageLock);
        pilot.LookAt(Hatch + Vector3.Up * 2);
        pilot.Wait(20, until: () => Pockets.CountItem("snowman_spell") > 0);
        Take("snowman_spell");
        Climb(Ladder.LandingPosition);
    }

    private void Climb(Vector3 from)
    {
        UseFrom(from, Hatch);
        Assert.True(Ladder.IsOccupied);
        pilot.Wait(15, until: () => !Ladder.IsOccupied);
        pilot.Wait(0.7f);
    }

    private void GrowCarrot()
    {
        var seeds = Scenes.FindAll<SeedSupply>().Find(supply => supply.seeds!.ItemId == "carrot_seeds")!;
        UseFrom(Chores.AtStores, seeds.Below<Shape>()!.Bounds.Center);
        Assert.True(pilot.WalkTo(Chores.AtWell));
        Take(WaterBucketItem.EmptyId);
        UseFrom(Chores.AtWell, Chores.Winch);
        pilot.Wait(5, until: () => Chores.Well.State == WellMinigame.Phase.ReadyToRaise);
        pilot.Hold(Key.E, 8);
        if (Pockets.CountItem(WaterBucketItem.WaterId) == 0) UseFrom(Place, Chores.Winch);

        var cell = Chores.Bed.cells[0];
        var plot = cell.Object.Position;
        Take("carrot_seeds");
        UseFrom(plot - Vector3.Forward * 2.3f, plot);
        Take(WaterBucketItem.WaterId);
        UseFrom(Place, plot);
        pilot.Wait(12, until: () => cell.Ready);
        UseFrom(Place, plot);
        Take(WaterBucketItem.EmptyId);
        pilot.Press(Key.G);
        Take("carrot");
    }

    private void BuildSnowman()
    {
        var stand = snowmansPlace - Vector3.Forward * 2.5f;
        RollBoulder();
        UseFrom(stand, snowmansPlace + Vector3.Forward, Key.R);
        pilot.Press(Key.MouseLeft);
        var middle = Work.Site!.Object.Position + Vector3.Up * 0.9f;
        for (var i = 0; i < 2; i++)
        {
            RollBoulder();
            UseFrom(stand, middle, Key.R);
        }
        foreach (var id in (string[])["carrot", "branch", "branch"])
        {
            Take(id);
            UseFrom(stand, middle);
        }
        Assert.True(Work.Site.Complete);
    }

    private void RollBoulder()
    {
        Take("snowball_maker");
        Assert.True(pilot.WalkTo(meadow + Vector3.Forward * 3));
        for (var i = 0; i < 8 && Pockets.CountItem("snowball") < 4; i++) pilot.Dig(Place + Vector3.Forward * 1.5f);
        Take("snowball");
        UseFrom(Place, Place + Vector3.Forward * 2.2f, Key.R);
        pilot.Press(Key.E);
        for (var lane = 0; lane < 8 && Work.Draft != null; lane++)
        {
            pilot.Hold(Key.W, 2.5f);
            for (var turn = 0; turn < 18; turn++)
            {
                game.MoveMouse(new(50, 0));
                pilot.Hold(Key.W, 0.05f);
            }
        }
        Take("snow_boulder");
    }
}
