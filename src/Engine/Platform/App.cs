using System.Reflection;

namespace Zumel.Engine;

public static class App
{
    private const string FolderName = "Daruz";

    private static readonly Lock posting = new();
    private static readonly List<string> arguments = [];
    private static List<Action> posted = [];
    private static List<Action> due = [];
    private static DirectoryInfo? passing;

    /// <summary>Played with fingers, on a small screen.</summary>
    public static bool IsPhone { get; private set; }
    public static bool IsFocused { get; private set; } = true;
    public static string Version { get; } = typeof(App).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>The version, and the commit it was made from.</summary>
    internal static string? Build => typeof(App).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;

    /// <summary>The player's own files.</summary>
    public static string Folder { get; private set; } = "";

    /// <summary>Of the player's system, as "ru"; empty when it does not say.</summary>
    public static string Language { get; private set; } = "";

    /// <summary>The language was asked for when the game was started.</summary>
    public static bool IsLanguageNamed { get; private set; }
    public static Items<string> Arguments => new(arguments);

    internal static bool IsQuitting { get; private set; }

    internal static void Begin(GameOptions options)
    {
        IsQuitting = false;
        IsFocused = true;
        IsPhone = options.Touch;
        IsLanguageNamed = options.Language != "";
        Language = IsLanguageNamed ? options.Language : Window.SystemLanguage();
        Folder = options.Folder ?? (options.Window ? UsualFolder : PassingFolder);
        arguments.Clear();
        arguments.AddRange(Environment.GetCommandLineArgs().Skip(1));
    }

    private static string UsualFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), FolderName);

    // For one game that begins with nothing and leaves nothing behind.
    private static string PassingFolder
    {
        get
        {
            passing = Directory.CreateTempSubdirectory(FolderName.ToLowerInvariant());
            return passing.FullName;
        }
    }

    /// <summary>Opens a web page in the player's browser.</summary>
    public static void OpenLink(string address)
    {
        var isSafe = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";
        if (!isSafe || !Window.OpenLink(uri!.AbsoluteUri)) Log.Warn($"The link \"{address}\" cannot be opened.");
    }

    /// <summary>From any thread: the work runs at the beginning of the next frame.</summary>
    public static void Post(Action work)
    {
        lock (posting) posted.Add(work);
    }

    public static void Quit() => IsQuitting = true;

    internal static void SetFocus(bool focused)
    {
        if (focused == IsFocused) return;
        IsFocused = focused;
        if (!focused) Input.ReleaseAll();
        Hooks.FocusChanged(focused);
    }

    internal static void RunPosted()
    {
        lock (posting) (posted, due) = (due, posted);
        foreach (var work in due)
            try { work(); }
            catch (Exception e) { Log.Error("Posted work failed.", cause: e); }
        due.Clear();
    }

    internal static void End()
    {
        lock (posting) posted.Clear();
        passing?.Delete(recursive: true);
        passing = null;
    }
}
