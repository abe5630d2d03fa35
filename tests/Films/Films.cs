namespace Zumel.Tests;

internal static class Films
{
    /// <summary>One last deed brings the father's mood to its end. The answer is the film, which has just begun.</summary>
    public static EndingFilm Reach(TestGame game, MoodEndingKind ending)
    {
        TipMood(ending);
        game.Until(() => GameRunState.IsRunOver, within: 2);
        game.Frames();
        return Scenes.Find<EndingFilm>()!;
    }

    public static void TipMood(MoodEndingKind ending)
    {
        var mood = Scenes.Find<DadMoodState>()!;
        var isBest = ending == MoodEndingKind.BestMood;
        mood.SetMood(isBest ? 87 : 9);
        mood.Need<DadMoodDirector>().Record(isBest ? MoodEventKind.RemoteDelivered : MoodEventKind.ProjectileHit, "last");
    }
}
