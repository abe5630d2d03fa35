using static Zumel.Tests.CaptureScenes;

namespace Zumel.Tests;

public sealed class BeltTests : FatherTests
{
    private const string Raising = "Последняя поимка: замахивается ремнём";
    private static readonly Vector3 spot = new(-10.5f, 0, 8);

    private static UiGroup? Blackout => Scenes.FindObject("Belt blackout")?.Get<UiGroup>();

    private void Provoke(float away, DadOutfit outfit = DadOutfit.Winter)
    {
        PutFatherInTheYard(spot);
        Dad.Wardrobe.SetOutfit(outfit);
        PutBoy(spot + new Vector3(0, 0.3f, away));
        Dad.ReceiveProvocation(Boy.Object);
    }

    [Theory]
    [InlineData(DadOutfit.Winter)]
    [InlineData(DadOutfit.House)]
    [InlineData(DadOutfit.Bath)]
    public void Only_for_the_last_life_he_runs_with_the_belt_which_swings_outside_what_he_wears(DadOutfit outfit)
    {
        Begin();
        Provoke(away: 5.5f, outfit);
        Game.Until(() => Dad.Anger.chasing, within: 3);
        Game.Seconds(0.3f);
        Assert.False(Dad.HasChaseBelt);
        StandFather(spot, default);
        PutBoy(new(0, 0.3f, -60));
        LeaveOneLife(Game);

        Provoke(away: 5.5f, outfit);
        Game.Until(() => Dad.Anger.chasing, within: 3);
        Game.Seconds(0.3f);
        var belt = Dad.Belt.Strap!;
        var thigh = WornShape.Extent(Dad.animator!, Bone.RightUpperLeg, Vector3.Right, towards: Bone.RightLowerLeg);
        Assert.InRange(thigh, 0.15f, 0.5f);
        var trail = 0f;
        for (; Dad.HasChaseBelt; Game.Frames())
        {
            Assert.InRange(Vector3.Distance(belt.Object.Position, Dad.Arms.Palm(left: false)), 0, 0.05f);
            Assert.InRange(belt.MaximumLengthError, 0, 0.02f);
            var hip = Dad.Body.Find(Bone.RightUpperLeg)!.Position;
            var knee = Dad.Body.Find(Bone.RightLowerLeg)!.Position;
            Assert.All(belt.bones[1..], bone => Assert.True(Vector3.Distance(bone!.Position, (hip + knee) / 2) > thigh));
            trail = MathF.Max(trail, Vector3.Dot(belt.Object.Position - belt.bones[4]!.Position, Dad.Body.Forward));
        }
        Assert.True(trail > 0.15f);
        Assert.Same(belt, Dad.Belt.Strap);
    }

    [Theory]
    [InlineData(1 / 60f, 1280)]
    [InlineData(0.33f, 960)]
    [InlineData(0.1f, 405)]
    public void The_strike_always_counts_and_the_last_chance_comes_once(float frameSeconds, int width)
    {
        Begin();
        Game.Resize(width, 720);                // narrow, his face would be behind the sheet
        LeaveOneLife(Game);
        using var laptop = new PauseHudVisibility();
        laptop.Hide(null, null);                // before it he can be caught, too
        Provoke(away: 3);
        Game.Until(() => Dad.State == "Последняя поимка: достаёт ремень");
        Assert.True(Dad.Voice.SaysOneOf(Dad.eventsVoice.belt));
        Game.Until(() => Dad.State == Raising);
        var began = Time.Now;
        Game.Until(() => Dad.State != Raising);
        Assert.Equal(0.85f, Time.Since(began), 0.04f);
        Assert.Equal((1, 0), (Run.RemainingLives, Blackout!.Alpha));
        while (Blackout.Alpha < 1) Game.Frames(1, frameSeconds);
        Assert.Equal((0, true), (Run.RemainingLives, Blackout.Canvas!.IsEnabled));
        laptop.Restore();

        Game.Until(() => Time.Scale == 0);
        Game.Seconds(0.6f);
        Game.Click(Scenes.FindAll<Button>().Find(button => button.Name == "Life")!);
        Game.Until(() => Boy.AcceptsGameplayInput, within: 1);
        Assert.Equal((1, null, null), (Run.RemainingLives, Blackout, Dad.Belt.Strap));

        Provoke(away: 3);
        Game.Until(() => Run.IsDefeated, within: 15);
        Game.Frames(2);
        var sheet = Scenes.FindObject("Defeat")!.Find("Result Panel")!.Need<UiRect>().Screen;
        Assert.InRange(Camera.Main!.ToScreen(Dad.Eye).X, 0, sheet.X);
        Assert.True(sheet.Width > Screen.Width / 2f);
    }

    [Theory, InlineData(0.02f), InlineData(0.04f), InlineData(0.1f)]
    public void After_the_last_chance_the_boy_has_a_head_start(float frame)
    {
        Begin();
        Mood.SetMood(15);
        LeaveOneLife(Game);
        RestAt(DadActivityKind.Television);
        Dad.ReceiveProvocation(Boy.Object);
        Game.Until(() => Dad.Anger.chasing);
        Dad.Body.agent.Warp(InHall);
        PutBoy(InHall + Vector3.Forward * 2);
        Game.Until(() => Time.Scale == 0, within: 15);
        Game.Seconds(0.6f);
        Game.Click(Scenes.FindAll<Button>().Find(button => button.Name == "Life")!);
        Game.Until(() => Boy.AcceptsGameplayInput, within: 1);
        for (var began = Time.Now; Time.Since(began) < 5.8f;)
        {
            Game.Frames(1, frame);
            Assert.False(Dad.IsAggressive || IsEyeInFather);
        }
    }

    [Fact]
    public void From_afar_he_walks_up_and_broken_off_with_the_belt_raised_it_costs_nothing()
    {
        Begin();
        LeaveOneLife(Game);
        StandFather(spot, default);
        PutBoy(spot + new Vector3(0, 0.3f, 5));
        Dad.Anger.Punish(Boy, DadBusy.ToolPunishment, Grievance.WrongTool, _ => Dad.Slap.SlapPlayer());
        Game.Until(() => Dad.State == Raising);
        Assert.InRange((Boy.Object.Position - Dad.Body.Position).Flat.Length(), 1.2f, 1.8f);
        Dad.IsEnabled = false;
        Game.Frames(2);
        Assert.Equal((1, true, null, null), (Run.RemainingLives, Boy.AcceptsGameplayInput, Blackout, Scenes.Find<DadBeltVisual>()));
    }
}
