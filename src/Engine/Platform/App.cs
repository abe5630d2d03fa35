namespace Zumel.Engine;

public static class App
{
    public static bool IsPhone { get; internal set; }
    public static bool IsFocused { get; internal set; }
    public static string Version { get; internal set; } = default!;
    public static string Folder { get; internal set; } = default!;
    public static string Language { get; internal set; } = default!;
    public static Items<string> Arguments { get; internal set; } = new();
    public static void OpenLink(string address) { }
    public static void Post(Action work) { }
    public static void Quit() { }
}
