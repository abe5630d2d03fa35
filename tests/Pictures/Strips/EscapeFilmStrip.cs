/*
 * Picks the escape by its ending and films it; an ending other than the gate or the snowman is
 * played as the car.
 */
namespace Zumel.Tests.Pictures;

/// <summary>The film of one of the three escapes.</summary>
internal sealed class EscapeFilmStrip(EndingId ending) : FilmStrip
{
    protected override void Play()
    {
        Begin(GameDifficulty.Ghost);
        if (ending == EndingId.BackGate) ShootFilm(Getaways.ThroughTheGate(Game));
        else if (ending == EndingId.LivingSnowman) ShootFilm(Getaways.WithTheSnowman(Game));
        else ShootRoad();
    }

    private void ShootRoad()
    {
        var film = Getaways.ByCar(Game);
        // The last mark is the film's own length.
        ShootFilm(() => film.Elapsed, [0, 7, 14, 21, film.Duration]);
        Game.Seconds(1);
        Shoot();
    }
}
