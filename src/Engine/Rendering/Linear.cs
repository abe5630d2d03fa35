namespace Zumel.Engine;

/// <summary>Colours as amounts of light, for reckoning with.</summary>
internal static class Linear
{
    public static Vector3 Of(Color color) => new(Channel(color.R), Channel(color.G), Channel(color.B));
    public static Color Shown(Vector3 light) => new(Show(light.X), Show(light.Y), Show(light.Z));

    private static float Channel(float shown) => shown <= 0.04045f ? shown / 12.92f : MathF.Pow((shown + 0.055f) / 1.055f, 2.4f);
    private static float Show(float light) => light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;
}
