namespace Zumel.Engine;

public struct Color
{
    public float R;
    public float G;
    public float B;
    public float A;
    public Color(float r, float g, float b, float a = 1) { this = default; }
    public static Color Hex(string hex) { return default!; }
    public static Color White => default!;
    public static Color Black => default!;
    public static Color Clear => default!;
    public Color Fade(float alpha) { return default!; }
}
