namespace Zumel.Tests;

public class GrowsAnewTests
{
    [Fact]
    public void What_is_taken_away_while_it_grows_grows_again_to_its_whole_size()
    {
        using var game = new TestGame(new() { Draws = false });
        var log = Scenes.Active.Create("Log");
        log.LocalScale = new(2);
        log.Add(new MeshVisual { Mesh = Mesh.Sphere(0.5f) });
        for (var time = 0; time < 2; time++)
        {
            log.IsEnabled = true;
            GrowsAnew.Begin(log);
            game.Frames(2);
            Assert.InRange(log.LocalScale.X, 0.01f, 1);
            log.IsEnabled = false;
        }
        log.IsEnabled = true;
        GrowsAnew.Begin(log);
        game.Seconds(0.3f);
        Assert.Equal((2, null), (log.LocalScale.X, log.Get<GrowsAnew>()));
    }
}
