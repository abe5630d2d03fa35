namespace Zumel.Engine;

public static class Resources
{
    public static T? Load<T>(string path) { return default!; }
    public static List<T> LoadAll<T>(string folder) { return default!; }
    public static void Define<T>(string path, Func<T> make) { }
}
