namespace Zumel.Engine;

public static class Quality
{
    public static QualitySettings Current { get; set; } = default!;
}
