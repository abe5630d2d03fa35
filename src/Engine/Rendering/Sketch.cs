namespace Zumel.Engine;

public static class Sketch
{
    public static bool IsOn { get; set; }
    public static void Line(Vector3 a, Vector3 b, Color color) { }
    public static void Ball(Vector3 center, float radius, Color color) { }
    public static void Text(Vector3 at, string text) { }
}
