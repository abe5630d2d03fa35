namespace Zumel.Tests;

public sealed class LaptopTests : FatherTests
{
    [Fact]
    public void He_plays_one_game_with_the_lid_open_and_comes_back()
    {
        Begin();
        var seat = Array.Find(Dad.stations, s => s.activity == DadActivityKind.LaptopTanks)!;
        RestAt(DadActivityKind.LaptopTanks);
        Assert.True(Dad.laptop!.IsOpen && Dad.laptop.LidAngle == 105 && Dad.Body.Seated);
        Assert.True(Vector3.Distance(Dad.Body.Position, seat.pose!.Position) < 0.01f);
        Assert.True(Vector3.Distance(Dad.Body.Position, seat.seatFurniture!.Position) < 0.01f);

        var replies = new[] { Dad.tankHit, Dad.tankMiss, Dad.tankLost }.SelectMany(c => c.replies.clips).ToList();
        Game.Until(() => Dad.Voice.IsSpeaking && replies.Contains(Dad.Voice.speechSource.Clip!), within: 15);

        var done = 0;
        Dad.ActivityCompleted.Add(kind => done += kind == DadActivityKind.LaptopTanks ? 1 : 0);
        Game.Until(() => done > 0, within: 60);
        Assert.True(Dad.laptop.LidAngle == 0 && !Dad.Body.Seated && Dad.Body.CanWalk);
    }

    [Fact]
    public void Who_holds_the_laptop_open_keeps_it_open()
    {
        Begin();
        var laptop = Dad.laptop!;
        laptop.HoldOpen(this);
        RestAt(DadActivityKind.LaptopTanks);
        Dad.RequestActivity(DadActivityKind.Television);
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.Television, within: 30);
        Assert.Equal(105, laptop.LidAngle);
        laptop.ReleaseOpen(Dad, keepOpen: false);
        Assert.True(laptop.IsOpen);
        laptop.ReleaseOpen(this, keepOpen: false);
        Game.Seconds(1);
        Assert.Equal(0, laptop.LidAngle);
    }
}
