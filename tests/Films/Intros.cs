namespace Zumel.Tests;

/// <summary>In every test, bench, photo and page a run begins without its intro, unless that is asked for here.</summary>
internal static class Intros
{
    [AtStart]
    private static void LeaveOut() => Scenes.Define(DaruzScene.Name, WithoutIntro);

    private static IEnumerable<float> WithoutIntro(Scene scene)
    {
        foreach (var progress in DaruzScene.Build(scene)) yield return progress;
        foreach (var root in scene.Roots) root.Get<DaruzIntro>()?.intro = null;
    }

    /// <summary>The next runs of this game begin as a player's do.</summary>
    public static void Allow() => Scenes.Define(DaruzScene.Name, DaruzScene.Build);

    /// <summary>A new run, in the first frame of its intro.</summary>
    public static IntroFilm Begin(TestGame game)
    {
        Allow();
        GameRunContext.BeginNew(GameDifficulty.Normal, false);
        Scenes.Load(DaruzScene.Name);
        game.Frames(2);
        return Scenes.Find<IntroFilm>()!;
    }
}
