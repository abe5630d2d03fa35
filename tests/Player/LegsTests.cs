namespace Zumel.Tests;

public class LegsTests
{
    private static readonly Vector3 longestPath = new(8.4f, 0.2f, -26);     // it leads straight south from there

    [Theory, InlineData(0.0167f), InlineData(0.04f), InlineData(0.1f)]
    public void He_jumps_out_of_the_gazebo_and_back_but_does_not_step_over_its_rail(float frame)
    {
        using var yard = new Yard();
        foreach (var z in (float[])[-18.9f, -23.1f])
            foreach (var yaw in (float[])[270, 90])
            {
                var way = Rotation.Euler(0, yaw, 0) * Vector3.Forward;
                yard.Stand(new Vector3(34.4f, 0.4f, z) - way * 1.2f, yaw);
                yard.Game.Hold(Key.W);
                yard.Game.Frames((int)(1.5f / frame), frame);
                Assert.True(Beyond() < -0.3f, $"{z}, {yaw}: walks through to {yard.Place}");
                yard.Game.Press(Key.Space);
                for (var i = 0; i < 1.5f / frame && Beyond() < 0.6f; i++) yard.Game.Frames(1, frame);
                yard.Game.Release(Key.W);
                Assert.True(Beyond() > 0.5f, $"{z}, {yaw}: stays at {yard.Place}");

                float Beyond() => Vector3.Dot(yard.Place - new Vector3(34.4f, 0, z), way);
            }
    }

    // Ten seconds on each ground, begun standing: the speed of that ground, and a footstep of its own kind every 0.65 s.
    [Theory]
    [InlineData(PlayerSurfaceKind.Snow, 18)]
    [InlineData(PlayerSurfaceKind.SnowyPath, 22.5f)]
    [InlineData(PlayerSurfaceKind.ClearedPath, 30)]
    [InlineData(PlayerSurfaceKind.Wood, 30)]
    public void Every_ground_has_its_speed_and_its_footsteps(PlayerSurfaceKind ground, float metres)
    {
        using var yard = new Yard();
        if (ground == PlayerSurfaceKind.Snow) yard.Stand(new(-30, 0.5f, -85), 90);
        else if (ground == PlayerSurfaceKind.Wood)
        {
            yard.Block(new(-12, 20, 0), new(3, 1, 80)).Add<PlayerFootstepSurface>();
            yard.Stand(new(-12, 21, -20));
        }
        else
        {
            if (ground == PlayerSurfaceKind.ClearedPath) yard.Clear(longestPath, longestPath - new Vector3(0, 0, 31));
            yard.Stand(longestPath, 180);
        }
        var boy = yard.Boy;
        if (ground is not (PlayerSurfaceKind.Snow or PlayerSurfaceKind.SnowyPath)) boy.snowStepSounds = [];
        if (ground != PlayerSurfaceKind.ClearedPath) boy.clearedPathStepSounds = [];
        if (ground != PlayerSurfaceKind.Wood) boy.woodStepSounds = [];

        var (steps, sounded) = (0, false);
        var start = yard.Place;
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 500; frame++)
        {
            yard.Game.Frames();
            if (boy.stepsAudio!.IsPlaying && !sounded) steps++;
            sounded = boy.stepsAudio.IsPlaying;
        }
        Assert.Equal(ground, boy.CurrentSurface);
        Assert.InRange((yard.Place - start).Flat.Length(), metres * 0.97f, metres * 1.03f);
        Assert.InRange(steps, 15, 16);
    }

    [Fact]
    public void On_the_steps_of_the_porch_his_feet_keep_their_pace()
    {
        using var yard = new Yard(new(-7.8f, 0.3f, -6.5f));
        yard.LookAlong(180, 0);
        foreach (var key in new[] { Key.W, Key.S })
        {
            var height = yard.Place.Y;
            HashSet<Voice> steps = [];
            yard.Game.Hold(key);
            for (var frame = 0; frame < 75; frame++)
            {
                yard.Game.Frames();
                steps.UnionWith(SoundService.Voices.Where(voice => voice.Speaker == yard.Boy.stepsAudio));
            }
            yard.Game.Release(key);
            yard.Game.Seconds(0.5f);
            Assert.True(MathF.Abs(yard.Place.Y - height) > 0.3f, $"{height} m, {yard.Place}");
            Assert.InRange(steps.Count, 2, 3);
        }
    }

    [Fact]
    public void Also_as_he_climbs_the_steps_of_the_porch_he_jumps_at_each_press()
    {
        using var yard = new Yard();
        for (var frames = 36; frames < 48; frames++)        // he comes to the lowest step, and onto it
        {
            yard.Stand(new(-6.8f, 0.1f, -7.3f), 205);
            yard.Game.Hold(Key.W);
            yard.Game.Frames(frames);
            yard.Game.Press(Key.Space);
            yard.Game.Until(() => yard.Boy.IsInRegularJump, within: 0.2f);
            yard.Game.Release(Key.W);
            yard.Game.Seconds(1);
        }
    }

    [Fact]
    public void He_jumps_once_for_each_press_also_when_pressed_a_moment_too_early()
    {
        using var yard = new Yard(Yard.Meadow);
        var floor = yard.Place.Y;
        var top = floor;
        yard.Game.Press(Key.Space);
        yard.Game.Until(() =>
        {
            top = MathF.Max(top, yard.Place.Y);
            return yard.Boy.Body.Velocity.Y < 0 && yard.Place.Y < floor + 0.45f;
        });
        Assert.InRange(top - floor, 1.43f, 1.5f);
        Assert.True(yard.Boy.IsInRegularJump);

        yard.Game.Press(Key.Space);             // about 0.07 s before the ground
        yard.Game.Until(() => yard.Place.Y > floor + 1.3f, within: 1);
        yard.Game.Seconds(1.5f);
        Assert.Equal(floor, yard.Place.Y, 0.02f);
    }

    [Fact]
    public void Uphill_he_keeps_his_feet_on_the_ground_and_standing_there_he_stays()
    {
        using var yard = new Yard();
        yard.Stand(new(-8, 3.2f, -106), -90);
        var (height, inTheAir) = (yard.Place.Y, 0);
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 300; frame++)
        {
            yard.Game.Frames();
            if (!yard.Boy.IsGrounded) inTheAir++;
        }
        yard.Game.Release(Key.W);
        Assert.True(yard.Place.Y > height + 3, $"{yard.Place.Y - height} m up");
        Assert.Equal(0, inTheAir);

        yard.Game.Seconds(1);
        var stood = yard.Place;
        yard.Game.Seconds(5);
        Assert.True((yard.Place - stood).Length() < 0.01f, $"slid {(yard.Place - stood).Length()} m");
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(-0.4f)]
    public void Running_into_the_end_of_the_beehives_he_slides_past_them(float aside)
    {
        var hives = Array.Find(Plan.Estate.Scenery, thing => thing.Name == "beehives")!;
        var along = Vector3.Transform(Vector3.UnitX, hives.Rotation);
        using var yard = new Yard();
        yard.Stand(hives.Position + along * 4 + Vector3.Cross(along, Vector3.UnitY) * aside + Vector3.UnitY * 0.3f, hives.Yaw - 90);
        yard.Walk(5);
        var beyond = Vector3.Dot(hives.Position - yard.Place, along);
        Assert.True(beyond > 2, $"{beyond} m beyond their middle");
    }

    /// <summary>The well's bucket lies below the picture of a boy who runs from his father.</summary>
    [Theory]
    [InlineData(ItemIds.EmptyBucket, true), InlineData(ItemIds.Cabbage, true), InlineData(ItemIds.SnowBoulder, false)]
    public void Small_things_that_lie_about_neither_hold_him_nor_lift_him_and_stay_where_they_are(string id, bool lets)
    {
        using var yard = new Yard();
        yard.Block(new(-12, 20, 0), new(8, 1, 40));
        yard.Stand(new(-12, 20.6f, -10));
        var lying = yard.Lay(id, new(-12, id == ItemIds.SnowBoulder ? 21.2f : 20.5f, -6)).Object;
        var dropped = ItemObjects.Template(id).Object.Spawn(new(-12, 21.5f, -2), Quaternion.Identity).Need<InventoryItem>();
        yard.Game.Seconds(2);
        var (places, floor, top) = ((lying.Position, dropped.Object.Position), yard.Place.Y, 0f);
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 200; frame++)
        {
            yard.Game.Frames();
            top = MathF.Max(top, yard.Place.Y);
        }
        Assert.Equal(lets, yard.Place.Z > 1);
        if (!lets) return;
        Assert.Equal(floor, top, 0.01f);
        Assert.Equal(places, (lying.Position, dropped.Object.Position));
        Assert.InRange(dropped.Object.Position.Y, 20.45f, 20.9f);
    }

    [Fact]
    public void Over_the_drifts_his_feet_follow_the_ground()
    {
        using var yard = new Yard();
        yard.Stand(new(-20, 1.5f, -32), 100);
        var heights = new List<float>();
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 450; frame++)
        {
            yard.Game.Frames();
            Assert.True(yard.Boy.IsGrounded, $"in the air at {yard.Place}");
            heights.Add(yard.Place.Y);
        }
        Assert.True(heights.Max() - heights.Min() > 0.2f, "no drift on his way");
    }

    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(0.5f, false)]
    public void He_climbs_a_low_kerb_without_a_jerk_of_the_eye(float height, bool climbs)
    {
        using var yard = new Yard(Yard.Meadow);
        yard.Block(new(-12, height / 2, 20), new(4, height, 4));
        var (eye, jerk) = (yard.Eye.Y, 0f);
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 140; frame++)
        {
            yard.Game.Frames();
            jerk = MathF.Max(jerk, MathF.Abs(yard.Eye.Y - eye));
            eye = yard.Eye.Y;
        }
        Assert.Equal(climbs ? height : 0, yard.Place.Y, 0.03f);
        Assert.True(jerk < 0.1f, $"{jerk} m in one frame");
    }

    [Fact]
    public void Pushing_against_the_closed_door_of_the_bath_he_does_not_hop_on_its_sill()
    {
        using var yard = new Yard(new(-29.3f, 0.3f, 7.6f));
        yard.LookAlong(270, 0);
        yard.Walk(2);
        var (lowest, highest) = (yard.Eye.Y, yard.Eye.Y);
        yard.Game.Hold(Key.W);
        for (var frame = 0; frame < 60; frame++)
        {
            yard.Game.Frames();
            lowest = MathF.Min(lowest, yard.Eye.Y);
            highest = MathF.Max(highest, yard.Eye.Y);
        }
        Assert.True(yard.Place.X < -29.9f, $"{yard.Place}");
        Assert.True(highest - lowest < 0.1f, $"{highest - lowest} m up and down");
    }

    [Fact]
    public void Taken_by_several_in_the_middle_of_a_jump_he_lands_and_is_free_when_the_last_lets_go()
    {
        using var yard = new Yard(Yard.Meadow);
        var floor = yard.Place.Y;
        var (notice, film) = (new object(), new object());
        yard.Game.Hold(Key.W);
        yard.Game.Press(Key.Space);
        yard.Game.Until(() => yard.Place.Y > floor + 1);
        for (var frame = 0; frame < 10; frame++)        // some take him anew each frame
        {
            yard.Boy.SetCinematicLock(true, notice);
            yard.Game.Frames();
        }
        yard.Boy.SetCinematicLock(true, film);
        var taken = yard.Place;
        yard.Game.Until(() => yard.Boy.IsGrounded, within: 1.5f);
        yard.Game.Seconds(0.2f);
        Assert.Equal(floor, yard.Place.Y, 0.02f);
        Assert.True((yard.Place - taken).Flat.Length() < 0.01f);

        yard.Boy.SetCinematicLock(false, notice);
        Assert.False(yard.Boy.AcceptsGameplayInput);
        yard.Boy.SetCinematicLock(false, film);
        Assert.True(yard.Boy.AcceptsGameplayInput);
        Assert.True(yard.Walk(1) > 1);

        yard.Boy.IsEnabled = false;             // as under the intro
        Assert.Null(Controller.instance);
        yard.Boy.IsEnabled = true;
        Assert.Same(yard.Boy, Controller.instance);
    }

    [Fact]
    public void Pushing_against_a_wall_in_the_air_he_glides_down_along_it()
    {
        using var yard = new Yard(Yard.Meadow);
        yard.Block(new(-12, 3, 17), new(6, 6, 1));
        yard.Game.Hold(Key.W);
        yard.Game.Seconds(1);
        var floor = yard.Place.Y;
        yard.Game.Press(Key.Space);
        yard.Game.Seconds(1.2f);
        Assert.Equal(floor, yard.Place.Y, 0.02f);
    }

    // Standing, and in the middle of a jump.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Felled_by_a_boot_he_lies_and_gets_up_as_he_was(bool jumps)
    {
        using var yard = new Yard(Yard.Meadow);
        var (eye, floor) = (yard.Boy.cameraTransform!.LocalPosition, yard.Place.Y);
        if (jumps)
        {
            yard.Game.Press(Key.Space);
            yard.Game.Seconds(0.3f);
        }
        Assert.True(PlayerBootKnockdown.TryHit(yard.Boy, Vector3.UnitX));
        Assert.False(PlayerBootKnockdown.TryHit(yard.Boy, Vector3.UnitX));
        Assert.False(yard.Pockets.CanControl);
        var reason = Scenes.Find<DadLeisureAI>(inactiveToo: true)!.Reproach.Canvas;
        Assert.All(Scenes.FindAll<Canvas>(), canvas => Assert.True(canvas.Root.IsInWorld || canvas == reason));
        yard.Game.Seconds(1.5f);
        Assert.Equal(floor + 0.28f, yard.Eye.Y, 0.05f);
        yard.Game.Seconds(1.6f);
        Assert.False(PlayerBootKnockdown.Down(yard.Boy));
        Assert.True(yard.Pockets.CanControl);
        Assert.Equal(eye, yard.Boy.cameraTransform.LocalPosition);
        Assert.True(yard.Walk(1) > 1);
    }

    [Fact]
    public void Asked_to_keep_his_head_down_he_rises_only_where_there_is_room()
    {
        using var yard = new Yard(Yard.Meadow);
        var ground = yard.Place.Y;
        yard.Boy.RequestLadderClearance(true);
        yard.Block(yard.Place + Vector3.Up * 1.8f, new(2, 0.2f, 2));
        yard.Game.Seconds(0.6f);
        yard.Boy.RequestLadderClearance(false);
        yard.Game.Seconds(0.6f);
        Assert.Equal(ground + 1.05f, yard.Eye.Y, 0.03f);

        Assert.True(yard.Walk(1.5f) > 2);
        yard.Game.Seconds(0.6f);
        Assert.Equal(2.5f, yard.Boy.Capsule.Height);
        Assert.Equal(yard.Place.Y + 2.3f, yard.Eye.Y, 0.03f);
    }
}
