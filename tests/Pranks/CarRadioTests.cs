namespace Zumel.Tests;

public sealed class CarRadioTests : FatherTests
{
    private static readonly Vector3 outOfSight = new(-20, 0.1f, -60);

    private CarRadioPrank radio = null!;
    private PlayerInventory pockets = null!;

    private void StandAtTheOpenDoor(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Dad.garageCar!.SetDoorOpen(0, true);
        pockets = GiveBoy(CarRadioPrank.FlashItemId);
        radio = LookAtTheRadio();
    }

    private void Insert()
    {
        Game.Press(Key.E);
        Assert.True(radio.IsInserting && pockets.InteractionsLocked && pockets.CountItem(CarRadioPrank.FlashItemId) == 0);
        var began = Time.Now;
        Game.Until(() => radio.IsPlaying, within: 1);
        Assert.Equal(0.65f, Time.Since(began), 0.06f);
        Assert.False(pockets.InteractionsLocked);
    }

    [Fact]
    public void The_stick_goes_in_beside_him_and_he_shouts_searches_and_comes_back_to_switch_it_off()
    {
        Begin();
        Mood.SetMood(80);
        SendToGarage(DadGarageTask.Music);
        Game.Until(() => Dad.Phase == DadPhase.Resting, within: 60);
        Dad.forceTestActivity = false;
        pockets = GiveBoy(CarRadioPrank.FlashItemId);
        radio = LookAtTheRadio();
        Assert.Equal("Включить музыку", pockets.InteractionTarget?.GetInteractionVerb(pockets));
        Insert();
        Assert.True(Dad.Garage.Radio.Playing == null && pockets.InteractionTarget == null);

        Mood.SetMood(39);                               // he would hunt the boy before his nose, but for the music
        Game.Seconds(14.8f);
        Assert.False(Dad.IsAggressive);
        PutBoy(outOfSight);
        Mood.SetMood(40);
        Game.Until(() => Dad.Voice.SaysOneOf(Dad.eventsVoice.music), within: 0.4f);
        Assert.Equal(30, Mood.Mood, 0.01f);
        Game.Until(() => Dad.IsAggressive, within: 6);
        Assert.True(Dad.RadioPrankSearchActive);
        Game.Until(() => Dad.State == "Идёт выключить музыку", within: 60);

        Dad.RequestActivity(DadActivityKind.Toilet);
        var visits = Dad.CompletedActivityVersion;
        Game.Until(() => !radio.IsPlaying, within: 60);
        Assert.True(Dad.garageCar!.frontLeftAngle == 65 && !radio.radio!.IsPlaying && radio.HasFlash);
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.Toilet, within: 20);
        Assert.True(Dad.garageCar.frontLeftAngle == 0 && Dad.CompletedActivityVersion == visits);

        Mood.SetMood(80);
        Dad.garageCar.SetDoorOpen(0, true);
        LookAtTheRadio();
        Game.Press(Key.E);
        Assert.True(pockets.CountItem(CarRadioPrank.FlashItemId) == 1 && !radio.insertedVisual!.IsEnabled);
    }

    [Fact]
    public void It_is_reached_only_through_a_door_that_is_open_enough_and_by_a_look_near_it()
    {
        StandAtTheOpenDoor();
        foreach (var (degrees, isReached) in new[] { (29, false), (30, true) })
        {
            Dad.garageCar!.frontLeftAngle = degrees;
            var aimed = Dad.garageCar.Object.Child("Nose")!.Need<BoxShape>();
            Assert.Equal(isReached, CarRadioPrank.TryGetRadioTarget(pockets.View, aimed, pockets.SelectedItem, out _));
        }
        Dad.garageCar!.SetDoorOpen(0, true);
        Game.MoveMouse(new(0, -100));
        Game.Frames(2);
        Assert.Null(pockets.InteractionTarget);
    }

    [Fact]
    public void In_a_chase_the_music_costs_mood_without_a_search_of_its_own()
    {
        StandAtTheOpenDoor();
        Insert();
        PutBoy(outOfSight);
        Game.Seconds(10);
        Mood.SetMood(20);
        Dad.ReceiveProvocation(Boy.Object);
        Game.Seconds(5.2f);
        Assert.True(Mood.Mood < 15 && Dad.RadioPrank.RadioNeedsReturn && !Dad.RadioPrankSearchActive);
    }

    [Fact]
    public void Whoever_has_just_been_caught_has_time_to_run_before_the_music_is_noticed()
    {
        StandAtTheOpenDoor();
        Insert();
        Game.Seconds(14);
        Assert.True(Run.CompleteNonFinalCapture());
        Game.Seconds(15);
        Assert.False(Dad.Is(DadBusy.Angry));
        Game.Until(() => Dad.Is(DadBusy.Angry), within: 30);
    }

    [Fact]
    public void A_stick_that_is_cleared_away_in_free_play_takes_its_music_with_it()
    {
        StandAtTheOpenDoor();
        Insert();
        radio.insertedSocket!.Below<InventoryItem>(inactiveToo: true)!.Object.Destroy();
        Game.Frames(2);
        Assert.False(radio.IsPlaying || radio.insertedVisual!.IsEnabled);
    }

    [Theory]
    [InlineData(GameDifficulty.Ghost, false)]
    [InlineData(GameDifficulty.Normal, true)]
    public void On_Ghost_and_in_safe_free_play_he_never_comes_and_the_stick_can_be_taken_back_unless_the_pockets_are_full(
        GameDifficulty difficulty, bool isFreePlay)
    {
        StandAtTheOpenDoor(difficulty);
        if (isFreePlay) Run.EnterSandbox();
        Insert();
        Game.Seconds(20);
        Assert.False(Dad.RadioPrank.RadioNeedsReturn);

        while (pockets.HasFreeSlot) GiveBoy("oil_can");
        Assert.False(radio.TryUse(pockets, out var message));
        Assert.True(message == "Нет места в инвентаре" && radio is { IsPlaying: true, HasFlash: true });
        pockets.ConsumeSelected();
        Game.Press(Key.E);
        Assert.True(radio is { IsPlaying: false, HasFlash: false });
    }

    [Fact]
    public void Switched_off_in_the_flight_it_frees_his_hands_and_keeps_the_stick()
    {
        StandAtTheOpenDoor();
        Game.Press(Key.E);
        radio.IsEnabled = false;
        Game.Seconds(1);
        Assert.True(!pockets.InteractionsLocked && radio is { HasFlash: true, IsPlaying: false, IsInserting: false });
    }
}
