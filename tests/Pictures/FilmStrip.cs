namespace Zumel.Tests.Pictures;

/// <summary>The contact sheet of a film: a picture every half second, and one at both ends of every shot.</summary>
internal abstract class FilmStrip : Strip
{
    private const float Apart = 0.5f;           // s
    private const float ShotEnd = 0.06f;        // s before a cut

    protected override int Columns => 6;

    /// <summary>A film that has just begun, and the result sheet over its last picture.</summary>
    protected void ShootFilm(EndingFilm film)
    {
        var cuts = Enumerable.Range(0, int.MaxValue).Select(film.Boundary).TakeWhile(cut => cut < film.Duration);
        ShootFilm(() => film.Elapsed, [.. cuts, film.Duration]);
        Game.Seconds(1);
        Shoot();
    }

    /// <summary>The last of the cuts is the film's end.</summary>
    protected void ShootFilm(Func<float> elapsed, float[] cuts)
    {
        var ends = cuts.SelectMany(cut => (float[])[cut - ShotEnd, cut]).Where(end => end >= 0 && end < cuts[^1]).ToList();
        var between = Enumerable.Range(0, (int)(cuts[^1] / Apart)).Select(i => i * Apart);
        foreach (var moment in between.Where(moment => !ends.Exists(end => MathF.Abs(end - moment) < Apart / 2)).Concat(ends).Order())
        {
            Game.Until(() => elapsed() >= moment, within: cuts[^1]);
            Shoot();
        }
    }
}
