namespace Zumel.Tests.Pictures;

/// <summary>The film of the worst or of the best mood.</summary>
internal sealed class MoodFilmStrip(MoodEndingKind ending) : FilmStrip
{
    protected override void Play()
    {
        Begin();
        ShootFilm(Films.Reach(Game, ending));
    }
}
