namespace Zumel.Tests;

public sealed class DadShoveTests : FatherTests
{
    [Theory, InlineData(0.02f), InlineData(0.04f), InlineData(0.1f)]
    public void He_gets_through_a_doorway_in_which_the_boy_stands_without_swallowing_him(float frame)
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        foreach (var name in (string[])["HouseFrontDoor", "HallLivingDoor", "GreenBoyDoor"])
        {
            var door = Scenes.FindAll<VillageDoor>().Single(door => door.Name == name);
            Assert.True(door.GetClosedDoorway(out var middle, out var way, out _));
            PutBoy(new(-12, 0.2f, 15));
            Assert.True(Walking.Nearest(middle - way * 2.2f, 2, out var from));
            Assert.True(Walking.Nearest(middle + way * 2.2f, 2, out var to));
            Dad.CleanupActivity();
            Dad.Body.agent.Warp(from);
            door.Open();
            Game.Seconds(1);
            PutBoy(middle with { Y = from.Y + 0.1f });

            var walk = Dad.Run(Dad.Walk.MoveDirect(to, 15));
            var inside = 0f;
            while (walk.IsRunning)
            {
                Game.Frames(1, frame);
                if (IsEyeInFather) inside += frame;
            }
            Assert.True(Dad.Walk.arrived);
            Assert.InRange(inside, 0, 0.2f);
        }
    }

    [Fact]
    public void A_boy_who_walks_into_him_in_a_doorway_is_not_thrown_back()
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        var door = Scenes.FindAll<VillageDoor>().Single(door => door.Name == "HallLivingDoor");
        Assert.True(door.GetClosedDoorway(out var middle, out var way, out _));
        Assert.True(Walking.Nearest(middle + way * 2.6f, 2, out var from));
        Assert.True(Walking.Nearest(middle - way * 2.6f, 2, out var to));
        Dad.CleanupActivity();
        Dad.Body.agent.Warp(from);
        door.Open();
        Game.Seconds(1.5f);
        PutBoy((middle - way * 1.2f) with { Y = from.Y + 0.1f });
        new Soak.Pilot(Game, () => { }).LookAt(middle + way * 3 + Vector3.Up * 2);

        var walk = Dad.Run(Dad.Walk.MoveDirect(to, 15));
        Game.Hold(Key.W);
        while (walk.IsRunning)
        {
            var was = Boy.Object.Position;
            Game.Frames(1, 1 / 60f);
            Assert.InRange((Boy.Object.Position - was).Flat.Length(), 0, 0.15f);
        }
    }

    [Theory, InlineData(0.0167f), InlineData(0.1f)]
    public void The_boy_in_his_way_sees_him_go_by(float frame)
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-2, 0, -25.7f));
        Dad.CancelActivityFlow();
        PutBoy(new(-8, 0.1f, -25.5f));
        var walk = Dad.Run(Dad.Walk.Move(new Vector3(-14, 0, -25.7f), 12));
        while (walk.IsRunning)
        {
            var was = Boy.Object.Position;
            Game.Frames(1, frame);
            Assert.False(IsEyeInFather);
            Assert.InRange((Boy.Object.Position - was).Flat.Length() / frame, 0, 4);
        }
        Assert.True(Dad.Walk.arrived);
    }

    [Fact]
    public void He_pushes_the_boy_round_a_post_and_not_to_its_other_side_at_once()
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        Dad.CleanupActivity();
        Dad.Body.agent.Warp(new(-22.3f, 0, -36.6f));
        PutBoy(new(-22.54f, 0.05f, -35.29f));            // beside the bird feeder
        var walk = Dad.Run(Dad.Walk.MoveDirect(new Vector3(-22.3f, 0, -33), 15));
        while (walk.IsRunning)
        {
            var was = Boy.Object.Position;
            Game.Frames(1, 0.1f);
            Assert.InRange((Boy.Object.Position - was).Flat.Length(), 0, 0.8f);
        }
        Assert.True(Dad.Walk.arrived);
    }

    /// <summary>Between the leaf, the wall and his father there is no room for him, and the door gets no farther.</summary>
    [Theory, InlineData(0.02f), InlineData(0.04f), InlineData(0.1f)]
    public void A_boy_wedged_behind_a_half_open_door_does_not_hold_him_up(float frame)
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        var door = Scenes.FindAll<VillageDoor>().Single(door => door.Name == "HallGreenDoor");
        foreach (var (openShare, x, z) in ((float, float, float)[])[(0.55f, 1.66f, -13.43f), (0.25f, 1.73f, -14.4f), (0.25f, 1.98f, -13.4f)])
        {
            PutBoy(new(-12, 0.2f, 15));
            Dad.CleanupActivity();
            Dad.Body.agent.Warp(new(-7, 0.7f, -14.2f));
            door.Close();
            Game.Seconds(1);
            Dad.Body.agent.Warp(new(3.3f, 0.7f, -14.4f));
            var walk = Dad.Run(Dad.Walk.MoveDirect(new Vector3(-1.5f, 0.7f, -14.4f), 15));
            Game.Until(() => door.OpenFraction >= openShare, within: 2);
            Boy.Body.Position = new(x, 0.74f, z);
            for (var began = Time.Now; walk.IsRunning && Time.Since(began) < 7;)
            {
                Game.Frames(1, frame);
                Assert.False(IsEyeInFather);
            }
            Assert.True(Dad.Walk.arrived);
        }
    }

    /// <summary>He protests, because the boy hides the match.</summary>
    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void Leaning_forward_on_the_sofa_he_does_not_come_right_before_the_boys_eye(float frame)
    {
        Begin(GameDifficulty.Ghost);
        RestAt(DadActivityKind.Television);
        PutBoy(Dad.Object.PointToWorld(new(0, 0.1f, 0.97f)));
        var nearest = float.PositiveInfinity;
        for (var began = Time.Now; Time.Since(began) < 8;)
        {
            Game.Frames(1, frame);
            nearest = MathF.Min(nearest, Vector3.Distance(Boy.cameraTransform!.Position, Dad.Body.Lips));
        }
        Assert.InRange(nearest, 0.4f, 0.85f);
    }

    /// <summary>Like one who holds out to him what he asked for, and does not hand it over.</summary>
    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void Bending_over_to_pant_he_does_not_put_his_head_round_the_boys_eye(float frame)
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        PutFatherInTheYard(new(-2, 0, -25.7f));
        Dad.CancelActivityFlow();
        PutBoy(Dad.Object.PointToWorld(new(0, 0.1f, 1.3f)));
        var panting = Dad.Run(Dad.Breath.CatchBreath());
        var nearest = float.PositiveInfinity;
        while (panting.IsRunning)
        {
            Game.Frames(1, frame);
            var head = Vector3.Lerp(Dad.Body.Find(Bone.Head)!.Position, Dad.Body.Crown, 0.5f);
            nearest = MathF.Min(nearest, Vector3.Distance(Boy.cameraTransform!.Position, head));
        }
        Assert.InRange(nearest, 0.6f, 1);
    }

    /// <summary>In a doorway with somebody behind him the boy has no way back, and his father's face comes up far below his eye.</summary>
    [Theory, InlineData(0.007f), InlineData(0.0167f), InlineData(0.1f)]
    public void Getting_up_before_the_boy_he_does_not_push_him_to_his_other_side(float frame)
    {
        Begin(GameDifficulty.Ghost);
        Scenes.FindAll<VillageDoor>().Single(door => door.Name == "SteamDoor").Open();
        Game.Seconds(1);
        PutFatherInTheYard(new(-38, 0.24f, 7.75f));
        Dad.CancelActivityFlow();
        Dad.Object.Rotation = Rotation.Euler(0, 92, 0);
        var fall = Dad.Run(Dad.Hits.FallOnHisBack());
        Game.Until(() => !fall.IsRunning);
        Snowmen.Spawn(new(-35.35f, 0.24f, 7.66f));
        PutBoy(new(-36.33f, 0.25f, 7.91f));

        var stood = Boy.Body.Position;
        var rise = Dad.Run(Dad.Body.Play("SlipRecover", 1.25f, tempo: 2.16f));
        while (rise.IsRunning)
        {
            Game.Frames(1, frame);
            var hat = Vector3.Lerp(Dad.Body.Find(Bone.Head)!.Position, Dad.Body.Crown, 0.5f);
            Assert.True(Vector3.Distance(Boy.cameraTransform!.Position, hat) > 0.5f);
        }
        Assert.InRange((Boy.Body.Position - stood).Flat.Length(), 0, 0.5f);
    }

    [Theory, InlineData(0.0167f), InlineData(0.1f)]
    public void Where_there_is_room_he_pushes_him_back_and_his_face_does_not_come_up_right_before_his_eye(float frame)
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-10.5f, 0, 8));
        Dad.CancelActivityFlow();
        var fall = Dad.Run(Dad.Hits.FallOnHisBack());
        Game.Until(() => !fall.IsRunning);
        PutBoy(Dad.Object.PointToWorld(new(0, 0.1f, 0.8f)));
        var rise = Dad.Run(Dad.Body.Play("SlipRecover", 1.25f, tempo: 2.16f));
        while (rise.IsRunning)
        {
            Game.Frames(1, frame);
            Assert.True(Vector3.Distance(Boy.cameraTransform!.Position, Dad.Body.Lips) > 0.4f);
        }
    }

    [Theory]
    [InlineData(0.02f, false), InlineData(0.1f, false), InlineData(0.02f, true), InlineData(0.1f, true)]
    public void Whoever_is_caught_right_under_his_coat_is_held_at_arms_length(float frame, bool isLastLife)
    {
        Begin();
        if (isLastLife) CaptureScenes.LeaveOneLife(Game);
        CaptureScenes.StandFather(new(2.6f, 0.72f, -17.88f), new(2.47f, 0.72f, -18.2f));      // at his desk
        PutBoy(new(2.47f, 0.8f, -18.2f));
        Boy.Body.Position = new(2.47f, 0.76f, -18.2f);
        Dad.Anger.Punish(Boy, DadBusy.ToolPunishment, Grievance.WrongTool, _ => Dad.Slap.SlapPlayer());
        var inside = 0f;
        for (var began = Time.Now; Time.Since(began) < 5 && !Run.IsFinished && Time.Scale > 0;)
        {
            Game.Frames(1, frame);
            if (IsEyeInFather) inside += frame;
        }
        Assert.InRange(inside, 0, 0.5f);
    }

    [Fact]
    public void A_giant_walks_over_the_boy()
    {
        Begin(GameDifficulty.Ghost);
        Dad.CancelActivityFlow();
        PutFatherInTheYard(new(-2, 0, -25.7f));
        Dad.CancelActivityFlow();
        Dad.Object.LocalScale = new(3);
        PutBoy(new(-8, 0.3f, -25.7f));
        var start = Boy.Body.Position;
        var walk = Dad.Run(Dad.Walk.MoveDirect(new Vector3(-14, 0, -25.7f), 15));
        Game.Until(() => !walk.IsRunning, within: 16);
        Assert.True(Dad.Walk.arrived);
        Assert.InRange((Boy.Body.Position - start).Flat.Length(), 0, 0.1f);
    }
}
