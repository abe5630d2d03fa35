using Zumel.Tests.Pictures;

namespace Zumel.Tests;

public class PaneTests : FatherTests
{
    private static readonly Vector3 living = new(-2.4f, 3.2f, -4.18f);
    private static readonly Vector3 kitchen = new(9.4f, 3.2f, -4.18f);

    private protected override GameOptions Options => new() { Width = 160, Height = 90 };

    [Fact]
    public void From_outside_one_sees_the_father_in_his_room_and_in_no_other()
    {
        Begin();
        Dad.CleanupActivity();
        Assert.True(Dad.Body.agent.Warp(new(-2.4f, 0.72f, -7)));
        var first = (Living: GreenIn(living), Kitchen: GreenIn(kitchen));
        Assert.True(Dad.Body.agent.Warp(new(9.4f, 0.72f, -8)));
        var second = (Living: GreenIn(living), Kitchen: GreenIn(kitchen));
        // His shirt is darker than the logs in the lamplight.
        Assert.True(first.Living < second.Living - 4 && second.Kitchen < first.Kitchen - 4, $"{first}, {second}");
    }

    [Fact]
    public void From_outside_one_sees_the_room_that_is_there()
    {
        Begin();
        Assert.True(BlueOf("boyRoom") > BlueOf("kitchen") + 0.1f, $"His walls are blue: {BlueOf("boyRoom")}, those of the kitchen are logs: {BlueOf("kitchen")}");

        float BlueOf(string room)
        {
            var window = Panes.Views(Plan.Estate).First(view => view.Room == room);
            var wall = window.Middle with { Y = 4 };
            var eye = wall - window.Outwards * 2.5f;
            return Light(eye, wall, channel: 2) / Light(eye, wall, channel: 0);
        }
    }

    [Fact]
    public void From_inside_one_sees_the_bricks_of_a_cleared_path()
    {
        Begin();
        var path = new Vector3(-2.4f, 0, 0);
        var eye = new Vector3(-2.4f, 3, -5.2f);
        Assert.True(Light(eye, path, channel: 0) < Light(eye, path, channel: 2), "Snow in the evening is blue.");
        Assert.True(Scenes.Find<DaruzSnow>()!.Stamp(path, 1, DynamicSnowSystem.SnowStampMode.Remove));
        Assert.True(Light(eye, path, channel: 0) > Light(eye, path, channel: 2), "Bricks are red.");
    }

    [Fact]
    public void From_the_living_room_one_sees_the_porch_and_the_yard_beyond_it()
    {
        Begin();
        var eye = new Vector3(-4.3f, 2.9f, -10.7f);
        Assert.True(IsWood(new(-6.7f, 0.72f, -10.4f)), "the floor");
        Assert.True(IsWood(new(-7, 2.2f, -12.6f)), "the corner of the hall");
        Assert.False(IsWood(new(-11, 0, -9.1f)), "the yard");

        bool IsWood(Vector3 place) => Light(eye, place, channel: 0) > 1.4f * Light(eye, place, channel: 2);
    }

    [Fact]
    public void A_shut_door_looks_the_same_from_its_room_from_the_threshold_and_from_the_next_room()
    {
        Begin();
        Scenes.FindObject("Doors/GreenBoyDoor")!.Need<VillageDoor>().Open();
        Game.Seconds(1);
        var door = new Vector3(0.725f, 2.6f, -14.4f);
        var seen = new List<float>();
        foreach (var x in new[] { 6.6f, 7.125f, 7.6f })
        {
            Game.Frames(2);                     // unseen, or the light of one look would pass over into the next
            seen.Add(Light(door with { X = x }, door, channel: 0));
        }
        Assert.True(seen.Max() - seen.Min() < 10, string.Join(", ", seen));
    }

    [Fact]
    public void In_a_mirror_the_boy_sees_himself()
    {
        Begin();
        PutBoy(new(-5.9f, 0.72f, -18.5f));
        Yard.Turn(Game, yaw: -90, pitch: -18);
        var (red, green) = (Light(channel: 0), Light(channel: 1));
        Assert.True(red > 1.65f * green, $"His coat is red: {red}, {green}");
    }

    /// <summary>In the middle of a window seen from the yard.</summary>
    private float GreenIn(Vector3 window) => Light(window + new Vector3(0, 0.4f, 4), window - new Vector3(0, 0.3f, 0), channel: 1);

    /// <summary>0 to 255, in the middle of the picture.</summary>
    private float Light(Vector3 from, Vector3 to, int channel)
    {
        var stage = new Stage();
        stage.Look(from, to, fieldOfView: 20);
        var light = Light(channel);
        stage.Clear();
        return light;
    }

    private float Light(int channel)
    {
        Game.Draws = true;
        Game.Frames(2);
        var pixels = Snapshot.Take();
        Game.Draws = false;
        var sum = 0;
        for (var y = Screen.Height / 3; y < Screen.Height * 2 / 3; y++)
            for (var x = Screen.Width / 3; x < Screen.Width * 2 / 3; x++) sum += pixels[(y * Screen.Width + x) * 4 + channel];
        return sum / (Screen.Width / 3f * Screen.Height / 3);
    }
}
