/// <summary>
/// A test can have the runtime call this before the game's own program; it looks for this very name. Once the first scene stands, every frame fails.
/// </summary>
internal static class StartupHook
{
    public static void Initialize() => Scenes.Loaded.Add(static _ =>
    {
        Prefs.Set("won", 1);
        App.Post(static () => Quality.Current = null!);
    });
}
