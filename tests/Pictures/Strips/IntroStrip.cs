namespace Zumel.Tests.Pictures;

/// <summary>The intro, and the boy's first view after it.</summary>
internal sealed class IntroStrip : FilmStrip
{
    protected override void Play()
    {
        Game = new(Options) { Draws = false };
        var film = Intros.Begin(Game);
        ShootFilm(() => film.Elapsed, IntroFilm.Cuts);
        Game.Seconds(0.3f);
        Shoot();
    }
}
