namespace Zumel.Engine;

public class Slider : Chooser<float>
{
    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool IsWhole { get; set; }
    public UiRect? Bar { get; set; } = default!;
    public UiRect? Handle { get; set; } = default!;
}
