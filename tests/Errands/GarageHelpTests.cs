using static Zumel.Quests.GarageHelp.UrgentGarageHelp;

namespace Zumel.Tests;

/// <summary>He calls for a tool at the bonnet.</summary>
public class GarageHelpTests : ErrandTests
{
    private UrgentGarageHelp Help => Dad.GarageToolQuest!;
    private static UrgentGarageHelpHUD Panel => Scenes.Find<UrgentGarageHelpHUD>()!;

    private ToolOption AwaitTool(string name, GameDifficulty difficulty = GameDifficulty.Normal)
    {
        BeginErrands(difficulty: difficulty);
        PutBoy(new(0, 0.3f, -60));
        Calls.AwaitTool(Game, name);
        Mood.SetMood(60);
        return Help.RequestedTool!;
    }

    [Theory]
    [InlineData("spanner_13", "Ключ на 13", "ratchet")]
    [InlineData("drill", "Дрель", "drill")]
    public void The_right_tool_is_fetched_used_and_put_back(string name, string title, string noise)
    {
        var tool = AwaitTool(name);
        Assert.Superset(new HashSet<string> { title, "1:30", "Найди инструмент" }, Texts.ToHashSet());
        Assert.Contains(Dad.Voice.lastSpoken, tool.requestPhrases.clips);
        Assert.False(Care.Offer(CareTaskKind.Remote));

        Yard.ClearAllPaths();
        PutBoy(Dad.houseThreshold!.Position);
        Pilot.KeepsToPaths = true;
        Assert.True(Pilot.Take(tool.ItemId));
        Assert.True(IsOutlined && Texts.Contains("Подай вуне"));
        Assert.True(Pilot.HandOver());
        Assert.Equal("", Pockets.Prompt);
        Game.Frames();
        Assert.Equal(70, Mood.Mood);
        Assert.Equal((true, GameplayHudGlyph.Check), (Panel.resultIcon.IsActive, Panel.resultIcon.glyph));

        Game.Until(() => tool.item!.IsActive);
        Game.Seconds(1.2f);
        Assert.InRange(Vector3.Distance(tool.item!.Object.PointToWorld(tool.gripOffset), Dad.Body.Find(Bone.RightMiddle1)!.Position), 0, 0.1f);
        Assert.False(Dad.Garage.Wrench.IsShown || Panel.panel.IsActive);
        Game.Until(() => SoundService.Voices.Any(voice => Dad.noises[noise].Contains(voice.Clip)), within: 6);
        Game.Until(() => !Help.HasLoan, within: 20);
        AssertAt(tool.returnPoint!, tool.item);

        PutBoy(new(30, 0.3f, -1));                              // ahead of him on his way home
        Game.Until(() => !Dad.Is(DadBusy.Garage), within: 30);
        Game.Seconds(7);
        Assert.False(Dad.Is(DadBusy.Angry));
    }

    [Fact]
    public void Each_spanner_on_the_wall_tells_its_size()
    {
        BeginErrands();
        foreach (var (id, size) in new[] { (ItemIds.Spanner10, 10), (ItemIds.Spanner13, 13), (ItemIds.Spanner17, 17) })
        {
            var place = Help.tools.Find(tool => tool.ItemId == id)!.item!.Need<Shape>().Bounds.Center;
            StandAt(place with { X = place.X - 1.8f, Y = 0.2f }, place);
            Assert.Equal($"Ключ {size}", Pockets.PromptDetail);
        }
    }

    [Fact]
    public void Every_tool_can_be_taken_from_its_place_and_has_its_own_calls()
    {
        BeginErrands();
        Dad.IsEnabled = false;
        foreach (var gate in Scenes.FindAll<VillageDoor>()) gate.Open();
        PutBoy(new(47.6f, 0.5f, -4.5f));
        Assert.Equal(6, Help.tools.Count);
        foreach (var tool in Help.tools)
        {
            Assert.True(Pilot.Take(tool.ItemId), tool.ItemId);
            Assert.InRange(tool.requestPhrases.clips.Length, 2, 9);
            Pockets.ConsumeSelected();
        }
    }

    [Theory]
    [InlineData(GameDifficulty.Normal, RequestState.Rejected, 56)]
    [InlineData(GameDifficulty.Ghost, RequestState.Pending, 60)]
    public void Another_thing_is_shown_in_red_and_earns_a_slap_where_he_may_slap(GameDifficulty difficulty, RequestState state, float mood)
    {
        AwaitTool("file", difficulty);
        Pocket(Care.world!.remote!);
        Game.Until(() => Dad.Phase == DadPhase.Resting);
        StandAt(Calls.BesideTheBonnet, Dad.GarageHelpHand!.Position);
        Assert.Equal(("Выбран другой предмет", CareHudFactory.Red), (Panel.stageLabel.Text, Panel.stageLabel.Color));
        var wall = Scenes.Active.Create("Wall");
        wall.Position = Pockets.View!.Object.Position + Pockets.View.Object.Forward * 0.8f;
        wall.Add(new SphereShape { Radius = 0.3f });
        Game.Frames(2);
        Assert.NotSame(Help, Pockets.InteractionTarget);
        wall.Destroy();
        Game.Frames(2);

        var lives = Run.RemainingLives;
        Game.Press(Key.E);
        Assert.Equal((state, mood), (Help.State, Mood.Mood));
        if (state == RequestState.Pending) return;
        Game.Until(() => Dad.Voice.SaysOneOf(Dad.eventsVoice.wrongTool), within: 2);
        Game.Until(() => !Dad.Is(DadBusy.Angry), within: 20);
        Assert.Equal((lives - 1, 1), (Run.RemainingLives, Pockets.CountItem("care_remote")));
        Game.Until(() => Dad.Phase == DadPhase.Resting, within: 120);
    }

    [Fact]
    public void A_boy_who_jumps_does_not_draw_him_onto_the_bonnet()
    {
        AwaitTool("file");
        Game.Until(() => Dad.Phase == DadPhase.Resting);
        PutBoy(new(45.45f, 1.28f, -6.32f));
        Assert.True(Dad.PunishWrongGarageTool(Pockets));
        Game.Until(() => !Dad.Is(DadBusy.Angry), within: 20);
        Assert.InRange(Dad.Body.Position.Y, 0, 0.3f);
    }

    [Theory]
    [InlineData("late", RequestState.Missed, 55)]
    [InlineData("late", RequestState.Missed, 33)]       // he was cross before
    [InlineData("declined", RequestState.Cancelled, 55)]
    [InlineData("splashed", RequestState.Cancelled, 60)]
    public void A_call_that_comes_to_nothing_leaves_nothing_behind(string how, RequestState state, float mood)
    {
        Pocket(AwaitTool("screwdriver").item!);
        Mood.SetMood(how == "splashed" ? mood : mood + 5);
        if (how == "declined") Game.Press(Key.X);
        if (how == "splashed") Dad.ReceiveProvocation(Boy.Object);
        Game.Until(() => !Help.IsPending, within: Help.deadlineSeconds + 1);
        Game.Frames(2);
        Assert.Equal((state, mood), (Help.State, Mood.Mood));
        Assert.Equal(how != "splashed", Dad.CareComplaintActive);
        Assert.Equal(how == "late", Panel.panel.IsActive);
        Assert.False(IsOutlined);
    }

    [Fact]
    public void Startled_with_the_tool_in_his_hand_he_leaves_it_in_its_place()
    {
        var tool = AwaitTool("file");
        Pocket(tool.item!);
        Assert.True(Help.TryUse(Pockets, out _));
        Game.Until(() => tool.item!.IsActive);
        Dad.ReceiveSnowball(Boy.Object);
        Game.Frames();
        AssertAt(tool.returnPoint!, tool.item!);
    }

    [Fact]
    public void After_a_call_he_does_two_visits_without_one()
    {
        AwaitTool("file");
        AssertThirdVisitCalls();
        Calls.AwaitTool(Game, "drill");
        AssertThirdVisitCalls();

        void AssertThirdVisitCalls()
        {
            Help.EndGarageVisit();
            Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ =>
            {
                var opensBonnet = Help.BeginGarageVisit(opening: false);
                Help.EndGarageVisit();
                return opensBonnet;
            }));
        }
    }

    [Fact]
    public void On_Easy_he_waits_longer()
    {
        BeginErrands(difficulty: GameDifficulty.Easy);
        Assert.Equal(90 * DifficultyManager.Active!.easy.reactionWindow.value, Help.deadlineSeconds);
        Assert.True(Help.deadlineSeconds > 90);
    }
}
