namespace Zumel.Tests.Pictures;

/// <summary>The small scene in which a friend ducks the father's boot.</summary>
internal sealed class BootThrowSceneStrip : FilmStrip
{
    protected override void Play()
    {
        Game = new(Options with { Scene = BootThrowScene.Name }) { Draws = false };
        Game.Frames();
        var piece = Scenes.Find<Phase5BootThrow>()!;
        ShootFilm(() => piece.Elapsed, [piece.releaseTime, piece.releaseTime + piece.flightToFriend, piece.duration]);
    }
}
