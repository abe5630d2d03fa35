namespace Zumel.Engine;

public static class App
{
    private static readonly Lock posting = new();
    private static List<Action> posted = [], due = [];

    public static bool IsPhone { get; internal set; }
    public static bool IsFocused { get; internal set; } = true;
    public static string Version { get; internal set; } = "";
    /// <summary>The player's own files.</summary>
    public static string Folder { get; internal set; } = "";
    public static string Language { get; internal set; } = "";
    public static Items<string> Arguments { get; internal set; }

    internal static bool IsQuitting { get; set; }

    public static void OpenLink(string address) { }

    /// <summary>From any thread: the work runs at the beginning of the next frame.</summary>
    public static void Post(Action work)
    {
        lock (posting) posted.Add(work);
    }

    public static void Quit() => IsQuitting = true;

    internal static void RunPosted()
    {
        lock (posting) (posted, due) = (due, posted);
        foreach (var work in due)
            try { work(); }
            catch (Exception e) { Log.Error("Posted work failed.", cause: e); }
        due.Clear();
    }
}
