namespace Zumel.Tests;

public sealed class GaitTests : FatherTests
{
    private const float Grounded = 0.1f;            // metres: his toes are as high as this in their boots
    private const float Sunk = 0.07f;               // metres that these sink into loose snow

    [Theory]
    [InlineData("Locomotion"), InlineData("Run")]
    public void His_feet_stay_where_he_puts_them_and_his_knees_never_leap(string gait)
    {
        Begin();
        if (gait == "Run")
        {
            Dad.aggressionSeconds = 60;
            PutBoy(new(-20, 1, 10));
            PutFatherInTheYard(new(30, 0, 2));
            Dad.ReceiveProvocation(Boy.Object);
        }
        else Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.animator!.State == gait && Dad.LocomotionMeasuredSpeed > 1, within: 120);

        var (slid, planted, leap) = (0f, 0, 0f);
        Vector3? last = null;
        Vector3 knee = default, stride = default;
        var snow = Scenes.Find<DaruzSnow>()!;
        for (var frame = 0; frame < 4000 && planted < 200; frame++)
        {
            Game.Frames();
            var figure = Dad.animator!;
            var toes = figure.Get<Skeleton>()!.Find(Bone.LeftToes)!.Position;
            var floor = Dad.Body.Position.Y;
            if (snow.TryVisibleTop(toes, out var top)) floor = MathF.Max(floor, top - Sunk);
            var stands = figure.State == gait && figure.NextState == null && toes.Y - floor < Grounded;
            if (stands && last is { } before) (slid, planted) = (slid + (toes - before).Flat.Length(), planted + 1);
            last = stands ? toes : null;

            var (kneeWas, strideWas) = (knee, stride);
            knee = Dad.Object.PointToLocal(figure.Get<Skeleton>()!.Find(Bone.LeftLowerLeg)!.Position);
            stride = knee - kneeWas;
            if (frame > 1) leap = MathF.Max(leap, Vector3.Distance(stride, strideWas));
        }
        Assert.True(planted == 200 && slid / planted < 0.004f, $"{slid} m in {planted} frames");
        Assert.True(leap < 0.2f, $"{leap} m");
    }

    [Fact]
    public void His_knees_bend_forwards_as_he_falls_on_his_back()
    {
        Begin(GameDifficulty.Ghost);
        PutFatherInTheYard(new(-10.5f, 0, 2));
        Dad.StartActivityFlow(Dad.Hits.FallOnHisBack(), DadBusy.Knockdown);
        while (!(Dad.Body.Shown == "Slip" && Dad.Body.Progress > 0.95f))
        {
            Game.Frames();
            var middle = (Dad.Body.Find(Bone.LeftUpperLeg)!.Position + Dad.Body.Find(Bone.LeftFoot)!.Position) / 2;
            var knee = Dad.Body.Find(Bone.LeftLowerLeg)!.Position;
            Assert.True(Vector3.Dot(knee - middle, Dad.Body.Find(Bone.Hips)!.Forward) > 0, $"at {Dad.Body.Progress}");
        }
    }

    [Fact]
    public void His_tempo_follows_his_speed_but_not_a_leap()
    {
        Begin();
        var figure = Dad.animator!;
        figure.Speed = 0.5f;
        foreach (var (speed, moves, walk, run) in new[] { (0f, 0, 1f, 0f), (0.1f, 0, 1, 0.8f), (3, 1, 1.25f, 0.8f), (0.05f, 1, 1, 0), (20, 1, 1.6f, 3.2f) })
        {
            Dad.Gait.ApplyLocomotionAnimation(speed, deltaTime: 5);
            Assert.Equal((moves > 0, 2 * walk, 2 * run), (figure.Get("Speed") > 0, figure.Get("WalkTempo"), figure.Get("RunTempo")));
        }
        Dad.Object.Position += Vector3.Right * 5;
        Dad.Gait.UpdateLocomotionAnimation(0.02f);
        Assert.Equal(0, Dad.LocomotionMeasuredSpeed);
    }

    [Fact]
    public void His_run_neither_freezes_nor_sets_off_within_one_frame()
    {
        Begin();
        foreach (var speed in new[] { 3, 0, 3 })
            for (var frame = 0; frame < 50; frame++)
            {
                var before = Dad.animator!.Get("RunTempo");
                Dad.Gait.ApplyLocomotionAnimation(speed, deltaTime: 0.02f);
                Assert.InRange(Dad.animator.Get("RunTempo"), before - 0.2f, before + 0.2f);
            }
    }

    [Fact]
    public void His_breath_is_white_in_the_yard_and_not_in_the_house()
    {
        Begin();
        PutFatherInTheYard(new(-20, 0, 10));
        Game.Frames(3);
        var breath = Dad.animator!.Object.AllBelow<Particles>().Single();
        Assert.True(breath.IsEmitting);

        PutFatherInTheYard(Plan.Estate.Marker("Television", "approach").Position);
        Game.Frames(3);
        Assert.False(breath.IsEmitting);
    }
}
