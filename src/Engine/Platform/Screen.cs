namespace Zumel.Engine;

public static class Screen
{
    public static int Width { get; internal set; }
    public static int Height { get; internal set; }
    public static float Density { get; internal set; }
    public static Rect SafeArea { get; internal set; }
    public static bool IsFull { get; set; }
    public static Signal Resized { get; internal set; } = new();
}
