namespace Zumel.Tests;

public sealed class BathVisitTests : FatherTests
{
    private Vector3 Grip => Dad.heldWhisk!.PointToWorld(Vector3.Up * 0.545f);
    private static VillageDoor Door(string name) => Scenes.FindObject(name)!.Need<VillageDoor>();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void He_shuts_each_door_behind_him_beats_himself_with_the_whisk_and_leaves_in_his_coat(float danceChance)
    {
        Begin();
        Mood.SetMood(72);
        Dad.bathDanceChance = danceChance;
        SendToBath();
        var parked = Grip;
        var watch = new DayWatch(Dad);
        Assert.True(Dad.heldWhisk!.Below<MeshVisual>()!.Bounds.Contains(parked));
        VillageDoor[] doors = [Door("EntryDoor"), Door("SteamDoor")];
        List<string> opened = [];
        List<string> clips = [];
        var moodAtRest = 0f;
        while (Dad.CompletedActivityVersion == 0 || Dad.Body.Position.X < -26)
        {
            var grip = Grip;
            var shut = Array.FindAll(doors, door => !door.IsOpen);
            Game.Frames();
            watch.Look();
            watch.MindTheLeaves(nearest: 0.45f);
            opened.AddRange(shut.Where(door => door.IsOpen).Select(door => door.Name));
            if (Dad.Body.Shown!.StartsWith("Bath") && clips.LastOrDefault() != Dad.Body.Shown) clips.Add(Dad.Body.Shown);
            if (Dad.Body.Shown == "BathRest") moodAtRest = Mood.Mood;
            if (Dad.Body.Shown == "BathStand") Assert.Equal(moodAtRest + 6, Mood.Mood, 0.01f);
            if (Dad.Body.Shown == "BathBelly") Assert.True(Vector3.Distance(Grip, Dad.Arms.Fist(left: false)) < 0.01f);
            Assert.True(Vector3.Distance(grip, Grip) < 0.12f && Time.Now < 120, Dad.State);
        }
        string[] onTheBench = ["BathSit", "BathTakeWhisk", "BathChest", "BathBelly", "BathChest", "BathPutWhisk", "BathRest", "BathStand"];
        Assert.Equal(danceChance > 0 ? ["BathDance", .. onTheBench] : onTheBench, clips);
        Assert.Equal(["EntryDoor", "SteamDoor", "SteamDoor", "EntryDoor"], opened);
        Assert.True(Array.TrueForAll(doors, door => !door.IsOpen));
        Assert.Equal(0, Vector3.Distance(Grip, parked), 0.001f);
    }

    [Fact]
    public void He_leaves_a_cold_bath_alone_and_complains_of_one_that_went_cold_on_his_way()
    {
        Begin();
        Mood.SetMood(72);
        Assert.False(Dad.Bath.IsReady(Dad.Choice.FirstOf(DadActivityKind.Bath)!));
        var bath = SendToBath();
        Game.Until(() => Dad.Is(DadBusy.Bath), within: 30);
        bath.BeginCooling(1);
        Game.Until(() => Dad.State == "Недоволен: баня не натоплена", within: 20);
        Assert.True(Dad.Voice.SaysOneOf(Dad.eventsVoice.cold));
        Game.Until(() => !Dad.Is(DadBusy.Bath), within: 3);
        Assert.False(Dad.IsAggressive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bath_that_cools_under_him_or_is_cut_short_is_not_enjoyed(bool cools)
    {
        Begin();
        var bath = SendToBath();
        Game.Until(() => Dad.Body.Shown == "BathChest", within: 60);
        Mood.SetMood(72);
        if (cools) bath.BeginCooling(1);
        else Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => !Dad.Is(DadBusy.Bath), within: 30);
        Assert.Equal(72, Mood.Mood, 0.01f);
    }

    [Fact]
    public void Hit_at_any_step_he_drops_the_whisk_gets_up_and_waits_for_the_door_in_all_his_anger()
    {
        Begin();
        Dad.bathDanceChance = 1;
        SendToBath();
        var parked = Grip;
        var watch = new DayWatch(Dad);
        foreach (var clip in (string[])["BathDance", "BathSit", "BathTakeWhisk", "BathBelly", "BathPutWhisk", "BathRest", "BathStand"])
        {
            WarmTheBath();
            Mood.SetMood(80);
            Game.Until(() => Dad.Body.Shown == clip && Dad.Body.Progress > 0.65f, within: 90, clip);
            PutBoy(new(-32, 0.3f, 7.6f));
            Door("SteamDoor").Open();
            Game.Seconds(0.3f);
            Dad.ReceiveProvocation(Boy.Object);
            Game.Until(() => Dad.Anger.chasing && Dad.Memory.SeesBoy, within: 4, clip);
            Door("SteamDoor").Close();
            for (var frame = 0; Dad.Body.Position.X < -35.5f; frame++)
            {
                var head = Dad.Eye;
                Game.Frames();
                watch.MindTheLeaves();
                Assert.True(Vector3.Distance(head, Dad.Eye) < 0.4f && frame < 400, $"{clip}: {Dad.State}");
            }
            Assert.True(Vector3.Distance(Grip, parked) < 0.001f && !Dad.Body.Seated, clip);
            Dad.Anger.CalmDown();
            PutBoy(Yard.Meadow);
        }
    }
}
