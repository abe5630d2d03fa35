namespace Zumel.Tests;

/// <summary>The boy under two thumbs.</summary>
public sealed class TouchTests : IDisposable
{
    private readonly Yard yard = new(touch: true);

    public void Dispose() => yard.Dispose();

    private void Stand(Vector3 place)
    {
        yard.Boy.Object.Position = place;
        yard.Game.Seconds(0.6f);
    }

    private void Touch(int finger, TouchPhase phase, Vector2 at)
    {
        yard.Game.Touch(finger, phase, at);
        yard.Game.Frames(2);
    }

    private void Drag(Vector2 way)
    {
        var from = new Vector2(700, 500);
        Touch(7, TouchPhase.Began, from);
        Touch(7, TouchPhase.Moved, from + way);
        Touch(7, TouchPhase.Ended, from + way);
    }

    private Vector2 Button(string name) => yard.Boy.Object.Find(name)!.Need<UiRect>().Screen.Center;

    private void Tap(string name) => TapAt(Button(name));

    private void TapAt(Vector2 place)
    {
        Touch(9, TouchPhase.Began, place);
        Touch(9, TouchPhase.Ended, place);
    }

    [Fact]
    public void One_thumb_walks_while_the_other_looks_and_jumps()
    {
        Stand(Yard.Meadow);
        var (thumb, start) = (new Vector2(300, 200), yard.Place);       // beside the stick, which comes there
        Touch(1, TouchPhase.Began, thumb);
        Assert.Equal(Vector2.Zero, yard.Boy.joystick!.Direction);
        Touch(1, TouchPhase.Moved, thumb + new Vector2(0, 400));
        Touch(2, TouchPhase.Began, thumb - new Vector2(60, 0));         // a second finger neither takes it nor lets it go
        Touch(2, TouchPhase.Ended, thumb - new Vector2(60, 0));
        Assert.True(Vector2.Distance(Vector2.UnitY, yard.Boy.joystick.Direction) < 0.001f);
        yard.Game.Seconds(1);
        Assert.InRange(Vector3.Dot(yard.Place - start, yard.Boy.Object.Forward), 1.6f, 2.1f);

        var ahead = yard.Boy.Object.Forward;
        Drag(new(100, 0));
        Assert.Equal(35, Rotation.Angle(ahead, yard.Boy.Object.Forward), 0.5f);
        yard.Game.Touch(7, TouchPhase.Began, new(700, 500));
        Touch(7, TouchPhase.Ended, new(600, 500));                      // flicked back within one slow frame
        yard.Game.Frames();
        Assert.Equal(0, Rotation.Angle(ahead, yard.Boy.Object.Forward), 0.5f);
        Touch(3, TouchPhase.Began, Button("Up Button"));
        Assert.True(yard.Boy.IsInRegularJump);

        yard.Boy.SetCinematicLock(true, this);
        Assert.False(yard.Boy.joystick.IsActive || yard.Boy.touchField!.IsActive);
        Assert.Equal(Vector2.Zero, yard.Boy.joystick.Direction);
    }

    [Fact]
    public void The_buttons_pick_up_shovel_lay_down_and_throw()
    {
        Stand(new(8.4f, 0.2f, -38.5f));
        Drag(new(0, -100));
        var eye = yard.Boy.cameraTransform!;
        yard.Lay("snow_shovel", eye.Position + eye.Forward * 2);
        yard.Game.Frames(2);
        Assert.Equal("", yard.Pockets.Prompt);
        Tap("Pick up or use");
        Assert.Equal("snow_shovel", yard.Pockets.SelectedItem?.ItemId);

        Tap("Context action");
        yard.Game.Until(() => Scenes.Find<DaruzSnow>()!.ClearedPathFraction > 0, within: 0.5f);
        Tap("Drop");
        Assert.Null(yard.Pockets.SelectedItem);

        yard.Give("snowball", 3);
        Tap("Slot 2");
        Assert.Null(yard.Pockets.SelectedItem);
        Tap("Slot 1");
        Tap("Throw selected item");
        yard.Game.Seconds(0.5f);
        Tap("Throw selected item");             // he is still taking up the next
        yard.Game.Until(() => SnowballProjectile.ImpactCount == 2, within: 2);
        Assert.Equal(1, yard.Pockets.CountItem("snowball"));
    }

    [Fact]
    public void Two_buttons_begin_roll_place_add_and_throw_the_balls_of_a_snowman()
    {
        Stand(new(-17, 0.2f, 9));
        Drag(new(0, -100));
        var work = yard.Boy.Need<SnowmanActivity>();
        void First() => TapAt(work.Hud!.PrimaryButton.Need<UiRect>().Screen.Center);
        void Second() => TapAt(work.Hud!.SecondaryButton.Need<UiRect>().Screen.Center);

        yard.Give("snowball", 4);
        First();
        Assert.NotNull(work.Draft);
        First();
        Assert.Equal(SnowmanActivity.ActivityMode.Rolling, work.Mode);
        yard.Game.Seconds(0.4f);
        First();
        Assert.Equal(SnowmanActivity.ActivityMode.Normal, work.Mode);
        work.Draft!.Object.Destroy();

        yard.Give("snow_boulder");
        Second();
        Assert.Equal(SnowmanActivity.ActivityMode.Placement, work.Mode);
        Second();
        Assert.Equal(SnowmanActivity.ActivityMode.Normal, work.Mode);
        Second();
        First();
        var snowman = work.Site!;
        yard.Give("snow_boulder");
        yard.LookAt(snowman.Object.Position + Vector3.Up * 0.7f);
        Second();
        Assert.Equal(2, snowman.Balls);
        yard.Give("snow_boulder");
        yard.LookAlong(180, 10);
        First();
        yard.Game.Until(() => SnowballProjectile.ImpactCount == 1, within: 4);
        Assert.Equal(0, yard.Pockets.CountItem("snow_boulder"));
    }

    [Fact]
    public void The_pause_button_makes_way_for_a_camera_in_its_corner()
    {
        Screen.Change(1280, 720, 1, new(120, 0, 1160, 720));
        Assert.Equal(100, LeftEdge(beside: 600) - LeftEdge(beside: 300), 0.1f);

        float LeftEdge(float beside)
        {
            Device.Current = new() { CutOuts = () => [new(20, beside, 80, 80)] };
            yard.Game.Frames(2);
            return Scenes.FindObject("Open Pause")!.Need<UiRect>().Screen.X;
        }
    }

    [Fact]
    public void A_stick_that_snaps_knows_eight_directions()
    {
        Stand(Yard.Meadow);
        var (stick, thumb) = (yard.Boy.joystick!, new Vector2(300, 200));
        stick.SnapX = stick.SnapY = true;
        Touch(1, TouchPhase.Began, thumb);
        foreach (var (degrees, x, y) in new[] { (10, 0, 1), (30, 1, 1), (80, 1, 0), (-150, -1, -1), (170, 0, -1) })
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            Touch(1, TouchPhase.Moved, thumb + new Vector2(sin, cos) * 50);
            Assert.Equal(new(x, y), stick.Direction);
        }
    }

    [Fact]
    public void Without_pockets_the_shovel_has_a_button_and_a_door_takes_a_tap()
    {
        yard.Pockets.Destroy();
        Stand(new(8.4f, 0.2f, -38.5f));
        Drag(new(0, -100));
        Tap("Shovel");
        yard.Game.Until(() => Scenes.Find<DaruzSnow>()!.ClearedPathFraction > 0, within: 0.5f);

        Drag(new(0, 100));
        var door = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "HouseFrontDoor")!;
        yard.Boy.SetAutomaticTraversalView(-Vector3.Forward, 0, 1);
        Stand(new(-6.1f, 0.8f, -11.2f));
        var middle = new Vector2(640, 400);
        Touch(1, TouchPhase.Began, middle);
        yard.Game.Seconds(0.4f);                // too long for a tap
        Touch(1, TouchPhase.Ended, middle);
        Assert.False(door.IsOpen);
        Touch(1, TouchPhase.Began, middle);
        Touch(1, TouchPhase.Ended, middle);
        Assert.True(door.IsOpen);
    }

    [Fact]
    public void A_door_that_pushes_him_aside_leaves_him_the_stick()
    {
        Stand(new(-6.1f, 0.8f, -13.6f));
        Touch(1, TouchPhase.Began, new(300, 200));
        Touch(1, TouchPhase.Moved, new(300, 600));
        var door = Scenes.FindAll<VillageDoor>().Find(door => door.Name == "HouseFrontDoor")!;
        door.Open();
        yard.Game.Until(() => door.OpenFraction == 1);
        Assert.Equal(1, yard.Boy.joystick!.Direction.Length(), 0.01f);
    }

    [Fact]
    public void Behind_a_wheel_he_looks_about_and_his_two_buttons_start_and_leave()
    {
        Stand(Yard.Meadow);
        var ignition = Scenes.Active.Create("Ignition").Add(new InventoryUseTarget { requiredItemId = "hammer", missingItemMessage = "Нужен ключ от машины" });
        var (starts, exits) = (0, 0);
        ignition.onUsed.Add(() => starts++);
        yard.Boy.SetCinematicLock(true, this);
        yard.Pockets.SetVehicleSeatTarget(ignition, () => exits++);
        yard.Game.Frames(2);
        Assert.True(yard.Boy.touchField!.IsActive && !yard.Boy.joystick!.IsActive);

        Tap("Pick up or use");
        Assert.Equal((0, "Нужен ключ от машины"), (starts, yard.Pockets.Prompt));
        yard.Give("hammer");
        Assert.False(yard.Pockets.DropSelected());
        Tap("Pick up or use");
        Tap("Context action");
        Assert.Equal((1, 1), (starts, exits));

        yard.Pockets.SetVehicleSeatTarget(null, null);
        Assert.False(yard.Pockets.CanControl || yard.Boy.touchField.IsActive);
    }
}
