namespace Zumel.Tests;

public sealed class GaitTests : FatherTests
{
    private const float Grounded = 0.1f;            // metres: his toes are as high as this in their boots

    [Theory]
    [InlineData("Locomotion"), InlineData("Run")]
    public void OnAStraightWayHisFeetStayWhereHePutsThem(string gait)
    {
        Begin();
        if (gait == "Run") PutBoy(new(-20, 1, 10));
        else Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.Body.Figure!.State == gait && Dad.Gait.Speed > 1, within: 120);

        var (slid, planted) = (0f, 0);
        Vector3? last = null;
        var ahead = Dad.Body.Forward;
        for (var frame = 0; frame < 4000 && planted < 200; frame++)
        {
            Game.Frames();
            var figure = Dad.Body.Figure!;
            var toes = figure.Get<Skeleton>()!.Find(Bone.LeftToes)!.Position;
            var isStraight = Rotation.Angle(ahead, Dad.Body.Forward) < 0.5f && Dad.Gait.Speed > 1;
            var stands = isStraight && figure.State == gait && figure.NextState == null && toes.Y - Dad.Body.Position.Y < Grounded;
            if (stands && last is { } before) (slid, planted) = (slid + (toes - before).Flat.Length(), planted + 1);
            (last, ahead) = (stands ? toes : null, Dad.Body.Forward);
        }
        Assert.True(planted == 200 && slid / planted < 0.008f, $"{slid} m in {planted} frames");
    }
}
