namespace Zumel.Rendering;

/// <summary>Twigs and the like, which show only from close by, and never on Low.</summary>
public class CloseDetail : DetailGroup
{
    private const float LeastShare = 0.45f;     // of the picture's height that they fill

    protected override void Enabled()
    {
        FarViewQuality.Changed.Add(Apply);
        Apply(FarViewQuality.IsLow);
    }

    protected override void Disabled() => FarViewQuality.Changed.Remove(Apply);

    private void Apply(bool isLow) => Levels = isLow ? [] : [LeastShare];
}
