namespace Zumel.Tests;

public sealed class OuthouseTests : FatherTests
{
    private VillageDoor Door => Dad.toiletDoor!;

    private void SitDown(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Mood.SetMood(70);
        PutFatherInTheYard(Dad.toiletStation!.approach!.Position);
        RestAt(DadActivityKind.Toilet);
        PutBoy(Dad.toiletEntry!.Position + new Vector3(1.5f, 0.1f, -0.5f));
    }

    /// <summary>With the key, as a player would.</summary>
    private void WorkTheDoor()
    {
        var wasOpen = Door.IsOpen;
        Game.Seconds(0.4f);                     // or it would be the last press twice
        Aim(Door.leafCollider!.Bounds.Center);
        Game.Press(Key.E);
        Game.Frames();
        Assert.NotEqual(wasOpen, Door.IsOpen);
    }

    [Fact]
    public void He_reads_behind_the_door_while_the_cabin_shakes_and_comes_out_again()
    {
        SitDown();
        Assert.True(Door.OpenFraction < 0.02f && !Door.InteractionManagedExternally);
        Assert.True(Dad.Object.Below<DadToiletNewspaper>().Alive);
        var cabin = Dad.toiletBody!.Below<MeshVisual>()!;
        var (place, widest) = (cabin.Object.Position, 0f);
        for (; Dad.Phase == DadPhase.Resting; Game.Frames())
        {
            if (cabin.Object.Find("Toilet vibration")?.Need<MeshVisual>() is not { } copy) continue;
            Assert.NotEqual(cabin.IsHidden, copy.IsHidden);
            if (cabin.IsHidden) widest = MathF.Max(widest, Vector3.Distance(copy.Object.Position, place));
        }
        Assert.InRange(widest / Dad.toiletShake, 0.6f, 1.05f);
        Assert.True(!cabin.IsHidden && cabin.Object.Position == place && Door.InteractionManagedExternally);

        Game.Until(() => Dad.Busy != DadBusy.Toilet, within: 10);
        Assert.True(Door.OpenFraction < 0.02f && !Door.InteractionManagedExternally);
        Assert.False(Dad.Object.Below<DadToiletNewspaper>().Alive);
    }

    [Fact]
    public void In_the_middle_of_its_swing_the_door_is_in_his_hand()
    {
        Begin();
        Mood.SetMood(70);
        Dad.toiletSeconds = 1;
        PutFatherInTheYard(Dad.toiletStation!.approach!.Position);
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.Is(DadBusy.Toilet));
        var swings = 0;
        for (var wasMoving = false; Dad.Is(DadBusy.Toilet); Game.Frames())
        {
            var isMoving = Door.OpenFraction is > 0.2f and < 0.7f;
            if (isMoving) Assert.InRange(Vector3.Distance(Dad.Arms.Palm(left: false), DoorHand.HandleOf(Door)), 0, 0.35f);
            if (isMoving && !wasMoving) swings++;
            wasMoving = isMoving;
        }
        Assert.Equal(4, swings);
    }

    [Fact]
    public void A_door_opened_on_him_is_forgiven_for_five_seconds_and_keeps_him_seated()
    {
        SitDown();
        WorkTheDoor();
        Assert.True(Dad.Voice.SaysOneOf(Dad.toiletWarning));
        Game.Seconds(0.1f);
        Assert.True(Interface.Visitor.Reads("Ты открыл туалет, а там сидел вуня. Не оставляй дверь открытой!"));
        WorkTheDoor();
        WorkTheDoor();
        Assert.False(Dad.Voice.SaysOneOf(Dad.toiletRepeatWarning));     // not so soon after the first
        Game.Seconds(4);
        WorkTheDoor();
        Game.Seconds(3);
        Assert.False(Dad.IsAggressive);

        WorkTheDoor();
        Assert.True(Dad.Voice.SaysOneOf(Dad.toiletRepeatWarning));
        Dad.activityTimeLeft = 0;
        Game.Seconds(4.8f);
        Assert.True(Dad.Body.Seated && !Dad.IsAggressive);
        Game.Until(() => Dad.IsAggressive, within: 0.3f);
        Assert.NotNull(Scenes.FindObject("Dropped Newspaper"));
        Game.Until(() => Dad.IsSlapping, within: 10);
        Assert.True(Dad.Body.Position.X > Dad.toiletEntry!.Position.X);
        Game.Until(() => !Dad.Is(DadBusy.Angry), within: 15);
        Assert.Null(Dad.Schedule.requested);    // he no longer feels like it
    }

    [Fact]
    public void Storming_out_he_keeps_his_belly_from_the_closing_door()
    {
        SitDown();
        PutBoy(Dad.toiletStation!.approach!.Position + new Vector3(1, 0.1f, 2.2f));
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Dad.Anger.chasing, within: 5);
        var watch = new DayWatch(Dad);
        for (; Dad.Anger.chasing; Game.Frames()) watch.MindTheLeaves(nearest: 0.45f);
        Assert.True(Dad.IsSlapping);
    }

    [Theory]
    [InlineData(2), InlineData(4)]
    public void A_snowball_in_his_face_counts_through_the_open_door_too(float distance)
    {
        SitDown();
        Door.Open();
        PutBoy(Dad.toiletEntry!.Position + Dad.toiletStation!.pose!.Forward * distance + Vector3.Up * 0.3f);
        GiveBoy("snowball");
        Aim(Dad.Eye + Vector3.Up * 0.2f);
        Game.Press(Key.MouseLeft);
        Game.Until(() => Dad.IsAggressive, within: 1);
        Assert.Equal((1, Grievance.Prank), (Dad.Hits.receivedThrownHits, Dad.Reproach.Why));
    }

    [Fact]
    public void Switched_off_on_the_seat_he_goes_on_before_the_door()
    {
        SitDown();
        Dad.IsEnabled = false;
        Dad.IsEnabled = true;
        Assert.True(Vector3.Distance(Dad.Body.Position, Dad.toiletStation!.approach!.Position) < 0.3f);
        Assert.False(Door.InteractionManagedExternally || Array.Exists(Dad.Visits, v => v.HoldsHim));
    }

    [Fact]
    public void On_Ghost_he_reads_on_with_the_door_open()
    {
        SitDown(GameDifficulty.Ghost);
        Door.Open();
        Game.Until(() => Dad.CurrentActivity != DadActivityKind.Toilet, within: 60);
        Assert.False(Dad.IsAggressive);
    }

    /// <summary>Where the boy stands: m before the seat, and aside.</summary>
    [Theory]
    [InlineData(0.02f, 1, 0, false), InlineData(0.04f, 1.5f, 0.5f, false), InlineData(0.1f, 1, -0.5f, false)]
    [InlineData(0.02f, 1, 0, true), InlineData(0.04f, 1.5f, 0.5f, true), InlineData(0.1f, 1, -0.5f, true)]
    public void Nobody_who_stands_in_the_cabin_is_swallowed(float frame, float ahead, float aside, bool comesWhileHeSits)
    {
        Begin(GameDifficulty.Ghost);
        var seat = Dad.toiletStation!.pose!;
        var place = seat.Position + seat.Forward * ahead + seat.Right * aside;
        PutFatherInTheYard(Dad.toiletStation.approach!.Position);
        if (comesWhileHeSits) RestAt(DadActivityKind.Toilet);
        else Dad.RequestActivity(DadActivityKind.Toilet);
        Door.Open();
        PutBoy(place with { Y = 0.3f });
        var inside = 0f;
        for (var began = Time.Now; Dad.CurrentActivity == DadActivityKind.Toilet && Time.Since(began) < 60;)
        {
            Game.Frames(1, frame);
            inside = IsEyeInFather ? inside + frame : 0;
            Assert.InRange(inside, 0, 0.2f);
        }
        Assert.True(Dad.CurrentActivity != DadActivityKind.Toilet && Dad.lastNavigationError == "");
    }

    [Theory, InlineData(0.02f), InlineData(0.04f), InlineData(0.1f)]
    public void A_boy_who_slips_in_behind_his_back_is_moved_to_the_side(float frame)
    {
        Begin(GameDifficulty.Ghost);
        var seat = Dad.toiletStation!.pose!;
        PutFatherInTheYard(Dad.toiletStation.approach!.Position);
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.State == "Закрывает дверь туалета" && !Door.IsOpen, within: 20);
        Boy.Body.Position = (seat.Position + seat.Forward) with { Y = 0.3f };
        var inside = 0f;
        while (Dad.Phase != DadPhase.Resting)
        {
            Game.Frames(1, frame);
            inside = IsEyeInFather ? inside + frame : 0;
            Assert.InRange(inside, 0, 0.2f);
        }
        Assert.True(Vector3.Dot(Boy.Object.Position - Dad.toiletEntry!.Position, seat.Forward) < 0);
    }
}
