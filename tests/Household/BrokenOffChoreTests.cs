using static Zumel.Tests.Chores;
using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

/// <summary>The father's hand, or the end of the run, comes in the middle of a chore.</summary>
public sealed class BrokenOffChoreTests : HouseworkTests
{
    public static TheoryData<string> Works => ["winding", "pour", "soup", "log", "hammer", "chop", "climb"];

    private static int Buckets => Pockets.CountItem(WaterBucketItem.EmptyId) + Pockets.CountItem(WaterBucketItem.WaterId)
        + Well.AllBelow<WaterBucketItem>(inactiveToo: true).Count;

    /// <summary>Stops in the middle. Returns the things of the chore, counted wherever they are.</summary>
    private Func<int> Start(string work)
    {
        BeginWork();
        switch (work)
        {
            case "winding":
                Chores.Give(WaterBucketItem.EmptyId);
                Chores.LowerBucket();
                Chores.Hold();
                Game.Until(() => Well.Progress > 0.5f, within: 3);
                return () => Buckets;
            case "pour":
                Chores.GiveWater();
                Chores.FacePath();
                Game.Press(Key.MouseLeft);
                Game.Seconds(0.3f);
                Assert.True(Pour.IsPouring);
                return () => Buckets;
            case "soup":
                Chores.GiveWater();
                Chores.FacePot();
                Chores.Use();
                Game.Seconds(0.5f);
                Assert.True(Pour.IsPouring);
                return () => Pockets.CountItem(WaterBucketItem.WaterId) + Pot.TotalAdded;
            case "log":
                Chores.Give("firewood", 5);
                Chores.FaceBrazier();
                Chores.Use();
                Assert.True(Pockets.WoodFeed.IsFlying);
                return () => Wood + Brazier.LogCount;
            case "hammer":
                Chores.FaceLadder();
                Chores.Give("repair_board", AtticLadderRepair.RequiredBoards);
                while (!Repair.ReadyForHammer && Time.Now < 10) Chores.Use();
                Chores.Give("hammer");
                Chores.Use();
                return () => Pockets.CountItem("hammer");
            case "chop":
                Chores.FaceBlock();
                Chores.Use();
                Game.Seconds(0.4f);
                Game.Press(Key.MouseLeft);
                Assert.True(Block.IsSwinging);
                return () => Wood;
            default:
                Chores.MendLadder(Game);
                Chores.Use();
                Game.Until(() => Ladder.AboveFirstRungs);
                return () => Pockets.CountItem("hammer");
        }
    }

    private static void AssertNothingGoesOn()
    {
        Assert.False(Pour.IsPouring || Pockets.WoodFeed.IsFlying || Block.IsActive);
        Assert.Null(Scenes.FindObject("Soup pour bucket (world animation)"));
    }

    // The block lets go of him before, and the pull off the ladder has tests of its own.
    [Theory]
    [InlineData("winding")]
    [InlineData("pour")]
    [InlineData("soup")]
    [InlineData("log")]
    [InlineData("hammer")]
    public void After_a_slap_he_has_all_his_things_and_his_hands(string work)
    {
        var count = Start(work);
        var before = count();
        Dad.IsEnabled = true;
        Assert.True(Walking.Nearest(Boy.Body.Position - Boy.Object.Forward * 1.5f, 2, out var behind));
        CaptureScenes.StandFather(behind, Boy.Body.Position);
        Dad.Anger.Punish(Boy, DadBusy.ToolPunishment, Grievance.WrongTool, _ => Dad.Slap.SlapPlayer());
        Game.Until(() => Run.CaptureInProgress, within: 1);
        Chores.LetGo();
        Game.Until(() => Pockets.CanControl && !Run.CaptureInProgress, within: 20);
        Game.Seconds(1);

        AssertNothingGoesOn();
        Assert.Equal((1, before), (Run.Captures, count()));
        Assert.NotEqual(WellMinigame.Phase.Raising, Well.State);
        Assert.True(Held == null || Pockets.HeldVisual is { IsActive: true });
    }

    [Theory]
    [MemberData(nameof(Works))]
    public void The_end_of_the_run_stops_it_and_brings_the_sheet(string work)
    {
        var count = Start(work);
        var before = count();
        Assert.True(Run.TryCompleteMoodEnding(MoodEndingKind.BestMood));
        Game.Until(() => Run.Need<RunPresentation>().ResultsVisible, within: 120);
        Game.Seconds(3);

        AssertNothingGoesOn();
        Assert.Equal((before, false), (count(), Input.IsMouseLocked));
    }
}
