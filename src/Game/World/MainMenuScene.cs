namespace Zumel.World;

/// <summary>The first thing a player sees: an evening before the house, where the father dances.</summary>
internal static class MainMenuScene
{
    public const string Name = "MainMenu";

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        scene.Create("Texts").Add<LangController>();
        var canvas = scene.Create("Menu");
        canvas.Layer = GameplayHudTheme.Layer;
        MainMenuPages.Build(canvas);
        yield return 1;
    }
}
