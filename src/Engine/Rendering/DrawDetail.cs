namespace Zumel.Engine;

/// <summary>How richly things are drawn. It follows from the quality settings: shaders are compiled for it.</summary>
internal sealed record DrawDetail(
    bool IsDirect,                              // shaders end with the colour to show: no bloom, no picture of light
    bool WidensWires,                           // to a pixel: without samples they would break into dots
    bool HasShadows, bool HasTwoShadows, bool HasSparkle, bool HasSway, bool HasCornerShade,
    int LampsEach, int Panes, int Flakes, int BloomLevels, int BloomShare,
    float UnseenPixels)                         // by which the far version of a thing may differ
{
    private static readonly DrawDetail low = new(true, true, true, false, false, false, false, 4, 2, 600, 0, 0, 1.75f);
    private static readonly DrawDetail medium = new(false, true, true, true, true, true, true, 6, 3, 1500, 4, 4, 2.25f);
    private static readonly DrawDetail high = new(false, false, true, true, true, true, true, 8, 4, 2500, 5, 2, 2.25f);

    public static DrawDetail Of(QualitySettings quality)
    {
        var full = !quality.Effects ? low : quality.ShadowSize < 2048 ? medium : high;
        return quality.ShadowSize > 0 ? full : full with { HasShadows = false, HasTwoShadows = false };
    }
}
