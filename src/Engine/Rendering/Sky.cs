namespace Zumel.Engine;

public static class Sky
{
    public static Color Above { get; set; }
    public static Color Horizon { get; set; }
    public static Color Below { get; set; }
    public static Color Fog { get; set; }
    public static float FogDensity { get; set; }
    public static float Exposure { get; set; } = 1;
    public static ShaderValues Globals { get; internal set; } = new();
}
