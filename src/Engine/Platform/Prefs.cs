namespace Zumel.Engine;

public static class Prefs
{
    public static T Get<T>(string key, T missing) { return default!; }
    public static void Set<T>(string key, T value) { }
    public static bool Has(string key) { return default!; }
    public static void Delete(string key) { }
    public static void Save() { }
}
