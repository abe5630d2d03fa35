/// <summary>
/// A test can have the runtime call this before the game's own program; it looks for this very name. Once the first scene stands,
/// every frame fails, or a thread.
/// </summary>
internal static class StartupHook
{
    public const string FailsInThread = "DARUZ_FAILS_IN_THREAD";

    public static void Initialize() => Scenes.Loaded.Add(static _ =>
    {
        Prefs.Set("won", 1);
        if (Environment.GetEnvironmentVariable(FailsInThread) != null) new Thread(static () => throw new InvalidOperationException()).Start();
        else App.Post(static () => Quality.Current = null!);
    });
}
