namespace Zumel.Tests;

/// <summary>What the boy was sent for, or has to bring, is easier to take than what lies about.</summary>
public class WantedThingTests : FatherTests
{
    [Fact]
    public void The_remote_comes_before_the_potatoes_behind_it()
    {
        Begin(asksForHelp: true);
        Mood.SetMood(60);
        var box = Scenes.FindAll<VegetableSupply>().Find(supply => supply.vegetable!.ItemId == "potato")!;
        var foot = box.Object.Position;
        var towardsBoy = (Chores.AtStores - foot).Flat.Normalized;
        var remote = Scenes.FindAll<InventoryItem>().Find(item => item.ItemId == ItemIds.Remote)!;
        remote.Object.Position = foot + 0.75f * towardsBoy + 0.1f * Vector3.Up;
        LookAtBox();
        Assert.Equal((null, box), (Chores.Pockets.AimedItem, Chores.Pockets.InteractionTarget));

        Calls.Await(Game, CareTaskKind.Remote);
        LookAtBox();
        Assert.Equal(remote, Chores.Pockets.AimedItem);

        void LookAtBox()
        {
            new Chores(Game).Face(foot + 1.9f * towardsBoy, foot + 0.5f * towardsBoy + 0.3f * Vector3.Up);
            Game.Frames(3);
        }
    }

    [Fact]
    public void The_rag_answers_a_rough_look_once_the_back_gate_has_asked_for_it()
    {
        Begin(isPeaceful: true);
        var boy = new Chores(Game);
        var rag = Scenes.FindAll<InventoryItem>().Find(item => item.ItemId == ItemIds.Rag)!;
        Assert.Null(Aimed());
        boy.Face(Breakout.AtGate, Breakout.Outside);
        Game.Frames(2);
        Assert.Equal(rag, Aimed());

        InventoryItem? Aimed()
        {
            var place = rag.Need<Shape>().Bounds.Center;
            boy.Face((place - 1.6f * Vector3.Right) with { Y = 0.8f }, place + new Vector3(0, 0.2f, 0.6f));
            Game.Frames(3);
            return Chores.Pockets.AimedItem;
        }
    }
}
