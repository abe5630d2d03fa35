namespace Zumel.Tests;

public sealed class MotionTests : IDisposable
{
    private readonly TestGame game = new(new() { Window = false, Draws = false });
    private readonly SceneObject father;
    private readonly Motion motion;
    private readonly SceneObject hand;

    public MotionTests()
    {
        father = Resources.Load<SceneObject>("models/father_house")!.Spawn(default, Quaternion.Identity);
        motion = father.Add(new Motion { Graph = Graph() });
        hand = father.Need<Skeleton>().Find(Bone.RightHand)!;
    }

    private static MotionGraph Graph() => new(
        new MotionState { Name = "Locomotion", BlendBy = "Speed", Blend = [(0, Clip("Idle")), (1, Clip("Walk"))] },
        new MotionState { Name = "Run", Clip = Clip("Run"), SpeedBy = "RunTempo" },
        new MotionState { Name = "AggressiveSlap", Clip = Clip("AggressiveSlap") },
        new MotionState { Name = "Slip", Clip = Clip("Slip"), TimeBy = "Fall" });

    private static MotionClip Clip(string name) => Resources.Load<MotionClip>("motion/father/" + name)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_fade_never_makes_a_hand_jump_even_when_another_begins_in_its_midst()
    {
        float Fastest(Action<int> play)
        {
            var (last, fastest) = (hand.Position, 0f);
            for (var frame = 0; frame < 75; frame++)
            {
                play(frame);
                game.Frames();
                fastest = Math.Max(fastest, (hand.Position - last).Length());
                last = hand.Position;
            }
            return fastest;
        }

        game.Frames();
        var slap = Fastest(frame => { if (frame == 0) motion.FadeTo("AggressiveSlap", 0.3f); });
        motion.Play("Locomotion");
        game.Frames();
        var mixed = Fastest(frame =>
        {
            if (frame == 5) motion.FadeTo("AggressiveSlap", 0.3f);
            if (frame == 12) motion.FadeTo("Locomotion", 0.3f);
            if (frame == 16) motion.Fire("AggressiveSlap");
        });
        Assert.True(mixed <= slap * 1.05f, $"{mixed} m in a frame, the slap itself {slap} m");
        Assert.Equal("AggressiveSlap", motion.State);
        Assert.Null(motion.NextState);
    }

    [Fact]
    public void Marks_are_told_once_a_round_and_an_ended_clip_holds_its_last_pose()
    {
        var told = new List<(string Mark, float Progress)>();
        motion.Marked.Add(mark => told.Add((mark, motion.Progress)));
        motion.Play("AggressiveSlap");
        game.Seconds(4);
        var (mark, progress) = Assert.Single(told);
        Assert.Equal("palm meets cheek", mark);
        Assert.InRange(progress, 0.43f, 0.52f);

        var still = hand.Position;
        game.Seconds(1);
        Assert.True(motion.Progress > 1 && (hand.Position - still).Length() < 0.001f);
    }

    [Fact]
    public void Values_steer_the_mix_the_speed_and_the_time()
    {
        motion.Set("Speed", 1);
        game.Frames();
        Assert.Equal(0.02f / 0.96f, motion.Progress, 0.001f);           // the walk alone

        motion.Set("RunTempo", 2);
        motion.Play("Run");
        game.Seconds(0.31f);
        Assert.Equal(1, motion.Progress, 0.1f);

        motion.Set("Fall", 0.97f);
        motion.Play("Slip");
        game.Seconds(1);
        Assert.Equal(0.97f, motion.Progress);
        Assert.True(father.Need<Skeleton>().Find(Bone.Head)!.Position.Y < 1.2f, "He lies on his back.");
    }

    [Fact]
    public void In_a_pause_every_bone_is_written_and_new_clothes_take_over_the_pose()
    {
        motion.Play("AggressiveSlap", 0.3f);
        game.Frames();
        Time.Scale = 0;
        var held = hand.LocalRotation;
        hand.LocalRotation = Quaternion.Identity;
        game.Frames();
        Assert.Equal(1, Math.Abs(Quaternion.Dot(held, hand.LocalRotation)), 0.0001f);

        var bath = Resources.Load<SceneObject>("models/father_bath")!.Spawn(default, Quaternion.Identity);
        var other = bath.Add(new Motion { Graph = Graph() });
        other.CopyFrom(motion);
        other.Apply();
        Assert.Equal(1, Math.Abs(Quaternion.Dot(held, bath.Need<Skeleton>().Find(Bone.RightHand)!.LocalRotation)), 0.0001f);
        Time.Scale = 1;
    }

    [Fact]
    public void A_figure_of_loose_pieces_moves_by_its_rig()
    {
        var snowman = Resources.Load<SceneObject>("models/living_snowman")!.Spawn(default, Quaternion.Identity);
        var carrot = snowman.Find("Carrot visual")!;
        var before = carrot.PointToWorld(Vector3.UnitZ);
        snowman.Need<Skeleton>().Apply(Resources.Load<MotionClip>("motion/snowman/Punch")!, 0.44f);
        Assert.True((carrot.PointToWorld(Vector3.UnitZ) - before).Length() > 0.2f);
        Assert.Equal(1, snowman.Find("Base visual")!.LocalScale.X, 0.001f);        // its width: the game sizes him by it
    }

    [Fact]
    public void A_fist_closes_towards_the_palm()
    {
        var skeleton = father.Need<Skeleton>();
        foreach (var (first, last) in new[] { (Bone.LeftIndex1, Bone.LeftIndex3), (Bone.RightIndex1, Bone.RightIndex3), (Bone.RightLittle1, Bone.RightLittle3) })
        {
            skeleton.Rest();
            var wrist = skeleton.Find(first)!.Parent!;
            float Reach() => (skeleton.Find(last)!.PointToWorld(new(0, 0.05f, 0)) - wrist.Position).Length();
            var open = Reach();
            for (var joint = first; joint <= last; joint++) skeleton.CurlFinger(joint, -1);
            Assert.True(Reach() < open * 0.7f, $"{first}: {Reach()} of {open} m");
            Assert.True(skeleton.Find(last)!.Position.Y < skeleton.Find(first)!.Position.Y, $"{first} bends back");     // palms face down at rest
        }
    }
}
