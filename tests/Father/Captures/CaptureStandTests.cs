using static Zumel.Tests.CaptureScenes;

namespace Zumel.Tests;

public sealed class CaptureStandTests : FatherTests
{
    private static readonly Vector3 besidePorch = new(-7.6f, 0.5f, -12.1f);
    private static readonly Vector3 behindCorner = new(-7.7f, 0.2f, -13.8f);
    private static readonly Vector3 belowWindow = new(-1.7f, 0.2f, -3.4f);
    private static readonly Vector3 alongWall = new(-3.4f, 0.1f, -3.4f);

    [Theory, InlineData(0.1f), InlineData(0.02f), InlineData(1 / 60f)]
    public void Caught_beside_a_wall_the_boy_does_not_see_his_fathers_arm_come_through_it(float frame)
    {
        Begin();
        Dad.slapPhraseMaximumSeconds = 0.5f;
        foreach (var (boy, father) in new[] { (besidePorch, behindCorner), (belowWindow, alongWall), (besidePorch, behindCorner) })
        {
            StandFather(father, boy);
            PutBoy(boy);
            var caught = Dad.Run(Dad.Slap.SlapPlayer());
            while (Dad.Body.Shown != "AggressiveSlap" || Dad.Body.Progress < 0.45f)
            {
                Game.Frames(1, frame);
                if (!Dad.Body.Shown!.StartsWith("Aggressive")) continue;
                AssertFree(Bone.LeftUpperArm, Bone.LeftLowerArm, Bone.LeftHand);
                AssertFree(Bone.RightUpperArm, Bone.RightLowerArm, Bone.RightHand);
            }
            caught.Stop();
            Game.Frames(2);
        }
    }

    [Fact]
    public void What_keeps_the_boy_down_keeps_his_fathers_hand_down_too()
    {
        Begin();
        Dad.slapPhraseMaximumSeconds = 0.5f;
        var boy = new Vector3(-20, 0.1f, 0);
        StandFather(boy + new Vector3(0, 0, 1.5f), boy);
        PutBoy(boy);
        var referee = new Soak.Referee(Assert.Fail);
        Dad.Run(Dad.Slap.SlapPlayer());
        Game.Until(() => Dad.Body.Shown == "AggressiveGrab");
        var branch = Scenes.Active.Create("Branch");
        branch.Position = Boy.cameraTransform!.Position + Vector3.Up * 0.3f;
        branch.Add(new BoxShape { Size = new(1, 0.2f, 1) });
        for (; Dad.Body.Shown != "AggressiveSlap"; Game.Frames()) referee.Look();
    }

    [Fact]
    public void Caught_beside_the_desk_the_boy_does_not_see_his_father_stand_in_his_chair()
    {
        Begin();
        RestAt(DadActivityKind.LaptopTanks);
        var chair = Dad.activeStation!.seatFurniture!;
        PutBoy(Dad.Body.Position - Dad.Body.Right * 1.2f - Dad.Body.Forward * 1.3f);
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Dad.Slap.HasStruck, within: 30);
        Assert.True((Dad.Body.Position - chair.Position).Flat.Length() > 0.7f);
    }

    [Fact]
    public void Caught_behind_a_post_of_the_gazebo_the_boy_sees_his_fathers_face()
    {
        Begin();
        var post = new Vector3(34.44f, 0, -22.02f);
        StandFather(post - Vector3.Right * 0.85f, post);
        PutBoy(post + new Vector3(0.6f, 0.2f, 0));
        Dad.Run(Dad.Slap.SlapPlayer());
        Game.Until(() => Dad.Body.Shown == "AggressiveGrab" && Dad.Body.Progress > 0.9f);
        var way = Dad.Eye - Boy.cameraTransform!.Position;
        Assert.True(Physics.CastRay(Boy.cameraTransform.Position, way.Normalized, way.Length(), out var hit, layers: ~0));
        Assert.True(hit.Shape.Object.IsBelow(Dad.Object), hit.Shape.Name);
    }

    private void AssertFree(params Bone[] arm)
    {
        for (var i = 1; i < arm.Length; i++)
        {
            var from = Dad.Body.Find(arm[i - 1])!.Position;
            var way = Dad.Body.Find(arm[i])!.Position - from;
            var isPierced = Physics.CastRay(from, way, way.Length(), out var hit) && hit.Shape.Body == null && !hit.Shape.Object.IsBelow(Dad.Object);
            Assert.False(isPierced, $"His arm is in {hit.Shape?.Name}.");
        }
    }
}
