namespace Zumel.Tests;

public sealed class SlapTests : FatherTests
{
    private static readonly Vector3 spot = new(-10.5f, 0, 10);

    private void BeCaught()
    {
        PutFatherInTheYard(spot);
        PutBoy(spot + new Vector3(0, 0.1f, 2.2f));
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Dad.slapSequenceActive, within: 5);
    }

    private static float SharePerFrame(float frame) => frame * 3.2f / 1.4f;

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.1f)]
    public void The_heart_goes_as_the_palm_lands_whatever_the_frame_rate(float frame)
    {
        Begin();
        var eye = Boy.Below<Camera>()!;
        var view = (eye.FieldOfView, eye.Object.LocalPosition);
        BeCaught();
        var place = Boy.Object.Position;
        var furthest = 0f;
        var share = 0f;
        while (Dad.slapSequenceActive)
        {
            if (Run.RemainingLives == 3 && Dad.animator!.State == "AggressiveSlap") share = Dad.animator.Progress;
            furthest = MathF.Max(furthest, Vector3.Distance(place, Boy.Object.Position));
            Game.Frames(1, frame);
        }
        Assert.Equal(2, Run.RemainingLives);
        Assert.InRange(share, 0.52f - SharePerFrame(frame), 0.52f + SharePerFrame(frame));
        Assert.InRange(furthest, 1, 3.2f);

        Game.Seconds(3.3f);
        Assert.True(Boy.AcceptsGameplayInput && !Boy.Body.IsKinematic);
        Assert.Equal(view, (eye.FieldOfView, eye.Object.LocalPosition));
        Assert.Empty(eye.Hidden);
    }

    [Fact]
    public void A_wall_stops_the_fall()
    {
        Begin();
        PutFatherInTheYard(new(-1.9f, 0.72f, -8.4f));
        PutBoy(new(-1.9f, 0.75f, -6.6f));
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Run.RemainingLives == 2, within: 15);
        Game.Until(() => !Dad.slapSequenceActive, within: 5);
        Assert.InRange(Boy.Object.Position.Z, -8.4f, -4.3f);
    }

    [Fact]
    public void Afterwards_he_leaves_the_boy_in_peace_but_not_unpunished()
    {
        Begin();
        Mood.SetMood(20);
        BeCaught();
        Game.Until(() => !Dad.aggressionBusy, within: 15);
        Mood.SetMood(20);
        for (var i = 0; i < 8.5f / 0.02f; i++)
        {
            Game.Frames(1);
            Assert.False(Dad.aggressive);
        }
        Dad.ReceiveSnowball(Boy.Object);
        Assert.True(Dad.aggressive);
    }

    [Fact]
    public void Broken_off_before_the_blow_it_costs_nothing()
    {
        Begin();
        BeCaught();
        Game.Seconds(1);
        Dad.IsEnabled = false;
        Game.Frames(2);
        Assert.Equal(3, Run.RemainingLives);
        Assert.False(Run.CaptureInProgress);
        Assert.True(Boy.AcceptsGameplayInput);
    }

    [Fact]
    public void On_the_last_life_the_last_chance_is_offered_after_the_slap()
    {
        Begin();
        Assert.True(Run.CompleteNonFinalCapture() && Run.CompleteNonFinalCapture());
        Game.Seconds(7);
        BeCaught();
        Game.Until(() => Run.CanRescue && Time.Scale == 0, within: 15);
        Game.Press(Key.Escape);
        Game.Until(() => Run.IsDefeated, within: 5);
    }
}
