namespace Zumel.Engine;

public static class Json
{
    public static T? Read<T>(string text) { return default!; }
    public static string Write<T>(T value) { return default!; }
    public static T Copy<T>(T value) { return default!; }
}
