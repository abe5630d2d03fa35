using static Zumel.Tests.CaptureScenes;

namespace Zumel.Tests;

public sealed class BeltFromAfarTests : FatherTests
{
    private const int Visible = 30;             // of the three colours' change together

    private protected override GameOptions Options => new() { Width = 640, Height = 360 };

    [Fact]
    public void From_seven_metres_too_his_strap_is_a_loop()
    {
        Begin();
        LeaveOneLife(Game);
        PutFatherInTheYard(new(-10.5f, 0, 8));
        PutBoy(new(-10.5f, 0.3f, 20.5f));
        Dad.ReceiveProvocation(Boy.Object);
        Game.Seconds(0.3f);

        var strap = Dad.Belt.Strap!.Object;
        var eye = Scenes.Active.Create("Eye").Add(new Camera { Order = 1000 }).Object;
        eye.Place(strap.Position + Dad.Body.Right * 7, Rotation.Look(-Dad.Body.Right));
        Time.Scale = 0;
        Game.Draws = true;
        Game.Frames(2);
        var with = Snapshot.Take();
        foreach (var visual in strap.AllBelow<Visual>()) visual.IsHidden = true;
        Game.Frames(2);
        var pixels = with.Zip(Snapshot.Take(), (a, b) => Math.Abs(a - b)).Chunk(4).Count(change => change.Sum() > Visible);
        Assert.True(pixels > 300, $"{pixels} pixels");      // its buckle and studs alone are 100
    }
}
