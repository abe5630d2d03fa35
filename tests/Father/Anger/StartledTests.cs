namespace Zumel.Tests;

/// <summary>A hit in the middle of getting onto a seat, or off it.</summary>
public sealed class StartledTests : FatherTests
{
    [Theory]
    [InlineData(DadActivityKind.Television, "HouseTVSit", 0.3f)]
    [InlineData(DadActivityKind.Television, "HouseTVStand", 0.6f)]
    [InlineData(DadActivityKind.LaptopTanks, "LaptopSitDown", 0.2f)]
    [InlineData(DadActivityKind.LaptopTanks, "LaptopRest", 0.12f)]        // half way to the desk
    [InlineData(DadActivityKind.LaptopTanks, "LaptopStandUp", 0.7f)]
    [InlineData(DadActivityKind.Toilet, "ToiletVisit/Sit", 0.3f)]
    public void He_gets_out_from_where_he_is_without_a_jump(DadActivityKind kind, string clip, float share)
    {
        Begin();
        Mood.SetMood(70);
        if (kind == DadActivityKind.Toilet) PutFatherInTheYard(Dad.toiletStation!.approach!.Position);
        Dad.RequestActivity(kind);
        Game.Until(() => Dad.Body.Shown == clip && Dad.Body.Progress >= share, within: 120);
        Dad.ReceiveSnowball(Boy.Object);

        var deadline = Time.Now + 6;
        for (var place = Dad.Body.Position; !Dad.Anger.chasing; place = Dad.Body.Position)
        {
            Game.Frames();
            Assert.InRange((Dad.Body.Position - place).Flat.Length(), 0, 0.15f);
            Assert.True(Time.Now < deadline, Dad.State);
        }
        Assert.True(Dad.Body.CanWalk && !Dad.Body.Seated && !Dad.laptop!.IsOpen);
    }
}
