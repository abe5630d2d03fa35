using static Zumel.Tests.FireChores;

namespace Zumel.Tests;

public sealed class LadderTests : HouseworkTests
{
    private static (int Broken, int Loose, int Nailed) Rungs =>
        (Shown(Repair.brokenRungs), Shown(Repair.ghostRungs), Shown(Repair.repairedRungs));

    private static int Shown(SceneObject[] rungs) => rungs.Count(rung => rung.IsActive);

    private void StartClimb()
    {
        BeginWork();
        Chores.MendLadder(Game);
        Chores.Use();
    }

    private void AssertStandsFreely(float floor)
    {
        Game.Seconds(0.7f);
        Assert.True(Boy is { AcceptsGameplayInput: true, IsGrounded: true, IsCrouchingForClearance: false, Body.IsKinematic: false });
        Assert.Equal(floor + 2.3f, Boy.cameraTransform!.Position.Y, 0.06f);
        Assert.False(Ladder.IsOccupied || Ladder.hatch.IsOpen);
    }

    [Fact]
    public void It_takes_boards_first_and_then_blows_one_at_a_time()
    {
        BeginWork();
        Chores.FaceLadder();
        Assert.Equal("Нужны доски / В сарае за колодцем", Chores.Prompt);
        Assert.False(Ladder.TryInteract(Boy));
        Chores.Give("repair_board", 5);
        Chores.Use(2);
        Assert.Equal((10, 2, 0), Rungs);
        while (Pockets.CountItem("repair_board") > 0 && Time.Now < 5) Chores.Use();
        Assert.Equal("Нужен молоток / В сарае за колодцем", Chores.Prompt);

        Chores.Give("hammer");
        Assert.Equal("E (Ударить)", Chores.Prompt);
        var rest = Pockets.HeldVisual!.LocalPosition;
        Game.Press(Key.MouseLeft);
        Game.Seconds(0.4f);
        Chores.Use();                            // too soon
        Game.Seconds(1);
        Assert.Equal((8, 8, 2), Rungs);

        Chores.Use();
        Chores.LookAt(AtLadder + new Vector3(-3, 2, 0));     // the blow lands on nothing
        Game.Seconds(1);
        Chores.FaceLadder();
        Chores.Use();
        Pause(0.5f);                            // and this one is broken off
        Game.Seconds(1);
        Assert.Equal((1, rest), (Repair.HammerHits, Pockets.HeldVisual!.LocalPosition));

        var hammer = Pockets.Need<Pranks.HammerEquipment>();
        Chores.Use();
        while (hammer.IsSwinging) Game.Frames(delta: 0.005f);
        Game.Press(Key.E);
        Assert.True(hammer.IsSwinging);         // it rests, so it obeys
    }

    [Theory]
    [InlineData(-1.7f, -19.3f, false)]
    [InlineData(-3.5f, -15, false)]
    [InlineData(-0.4f, -15, false)]             // from under its head
    [InlineData(-4.25f, -19.5f, false)]         // round the corner of the chest
    [InlineData(-1.7f, -19.3f, true)]
    public void He_climbs_through_the_hatch_walks_the_attic_and_comes_down(float x, float z, bool touch)
    {
        BeginWork(touch: touch);
        Chores.MendLadder(Game);
        Assert.Equal((0, 0, 10), Rungs);
        Chores.Face(new(x, 0.8f, z), Hatch);
        Assert.Equal("Подняться на чердак", Pockets.InteractionTarget?.ActionLabel);
        Chores.Use();
        Game.Until(() => Ladder.AboveFirstRungs);
        var height = Boy.Body.Position.Y;
        Pause(2);
        Assert.Equal(height, Boy.Body.Position.Y, 0.2f);
        Game.Until(() => Boy.stepsAudio!.IsPlaying, within: 1.5f);      // the rungs creak
        Assert.True(Ladder.IsOccupied);
        Game.Frames(2, delta: 0.5f);
        Game.Until(() => !Ladder.IsOccupied);
        AssertStandsFreely(5.5f);
        Assert.Equal(Boy, Ladder.AtticVisitor);

        Game.Hold(Key.W);
        Game.Seconds(0.5f);
        Game.Release(Key.W);
        Game.Seconds(0.3f);
        Chores.LookAt(Hatch);
        Assert.Equal("Спуститься с чердака", Pockets.InteractionTarget?.ActionLabel);
        Chores.Use();
        Assert.Null(AtticLadder.Ascending(Boy));
        Game.Until(() => !Ladder.IsOccupied);
        AssertStandsFreely(0.72f);
        Assert.Null(Ladder.AtticVisitor);
    }

    [Fact]
    public void The_father_has_a_place_from_which_to_pull_him_off()
    {
        StartClimb();
        Assert.Equal((Ladder, false), (AtticLadder.Ascending(Boy), Ladder.AboveFirstRungs));
        Assert.True(Walking.Nearest(Ladder.InterceptPoint, 0.4f, out _));
        Game.Until(() => Ladder.AboveFirstRungs);
        Ladder.ReturnToFloor();
        AssertStandsFreely(0.72f);
        Assert.InRange((Boy.Body.Position - Ladder.BottomPosition).Flat.Length(), 0, 0.1f);
    }

    [Theory]
    [InlineData("the hatch is stuck")]
    [InlineData("the ladder is switched off")]
    [InlineData("the boy is switched off")]
    public void A_climb_that_cannot_go_on_puts_him_back(string because)
    {
        StartClimb();
        Ladder.hatch.IsHeld = because == "the hatch is stuck";
        Game.Seconds(Ladder.hatch.IsHeld ? 3.1f : 2);
        Ladder.IsEnabled = because != "the ladder is switched off";
        Boy.Object.IsEnabled = because != "the boy is switched off";
        Boy.Object.IsEnabled = true;
        AssertStandsFreely(0.72f);
        Assert.InRange((Boy.Body.Position - AtLadder).Flat.Length(), 0, 0.1f);
        Assert.Null(Ladder.AtticVisitor);
    }

    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void Whoever_walks_against_it_stays_on_the_floor(float frame)
    {
        BeginWork();
        PutBoy(new(-0.5f, 0.75f, -19.4f));
        Yard.Turn(Game, 0, 0);
        Game.Hold(Key.W);
        Game.Frames((int)(2 / frame), frame);
        Assert.InRange(Boy.Body.Position.Y, 0.6f, 0.9f);
    }

    [Fact]
    public void A_bucket_at_its_foot_does_not_bar_it()
    {
        BeginWork();
        Chores.MendLadder(Game);
        var bucket = ItemObjects.Template("well_bucket_empty").Object.Spawn(new(-0.9f, 0.8f, -19.4f), Quaternion.Identity);
        bucket.IsEnabled = true;
        Game.Seconds(1);
        Chores.Face(new(-3, 0.8f, -17.7f), FireChores.Rungs);
        Chores.Use();
        Assert.True(Ladder.IsOccupied);
    }

    [Fact]
    public void It_is_not_climbed_through_a_wall_nor_with_its_foot_blocked()
    {
        BeginWork();
        Chores.MendLadder(Game);
        Chores.Face(new(2.6f, 0.8f, -17.7f), FireChores.Rungs);
        Assert.False(Ladder.CanInteract(Boy));

        var crate = Scenes.Active.Create("Crate");
        crate.Position = new(-0.35f, 1.7f, -19.4f);
        crate.Add(new BoxShape { Size = new(0.6f, 2, 0.6f) });
        Chores.Face(new(-3, 0.8f, -17.7f), FireChores.Rungs);
        Chores.Use();
        Assert.StartsWith("Освободите проход", Chores.Prompt);
    }

    [Fact]
    public void Without_pockets_it_shows_a_prompt_of_its_own()
    {
        BeginWork();
        Chores.MendLadder(Game);
        Assert.False(Ladder.HasInteractionPrompt);
        Pockets.Destroy();
        Game.Frames(2);
        Assert.True(Ladder.HasInteractionPrompt);
        Game.Press(Key.E);
        Assert.True(Ladder.IsOccupied && !Ladder.HasInteractionPrompt);
    }
}
