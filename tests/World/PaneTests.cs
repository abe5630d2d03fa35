using Zumel.Tests.Pictures;

namespace Zumel.Tests;

public class PaneTests : FatherTests
{
    private static readonly Vector3 living = new(-2.4f, 3.2f, -4.18f);
    private static readonly Vector3 kitchen = new(9.4f, 3.2f, -4.18f);

    private protected override GameOptions Options => new() { Width = 160, Height = 90 };

    [Fact]
    public void From_outside_one_sees_in_which_room_the_father_is()
    {
        Begin();
        Dad.CleanupActivity();
        Assert.True(Dad.Body.agent.Warp(new(-2.4f, 0.72f, -7)));
        var (withHim, without) = (LightOf(living), LightOf(kitchen));
        Assert.True(Dad.Body.agent.Warp(new(9.4f, 0.72f, -8)));
        Assert.True(withHim < LightOf(living) - 15, $"living room {withHim}, {LightOf(living)} without him");
        Assert.True(LightOf(kitchen) < without - 15, $"kitchen {LightOf(kitchen)}, {without} without him");
    }

    /// <summary>0 to 255, in the middle of a window seen from the yard.</summary>
    private float LightOf(Vector3 window)
    {
        var stage = new Stage();
        stage.Look(window + new Vector3(0, 0.4f, 4), window + new Vector3(0, 0.2f, 0), fieldOfView: 20);
        Game.Draws = true;
        Game.Frames(2);
        var pixels = Snapshot.Take();
        Game.Draws = false;
        stage.Clear();
        var sum = 0;
        for (var y = Screen.Height / 3; y < Screen.Height * 2 / 3; y++)
            for (var x = Screen.Width / 3; x < Screen.Width * 2 / 3; x++) sum += pixels[(y * Screen.Width + x) * 4];
        return sum / (Screen.Width / 3f * Screen.Height / 3);
    }
}
