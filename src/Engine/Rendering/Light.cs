namespace Zumel.Engine;

public class Light : Component
{
    public LightKind Kind { get; set; } = default!;
    public Color Color { get; set; }
    public float Intensity { get; set; } = 1;
    public float Range { get; set; } = 8;
    public float Angle { get; set; } = 45;
    public bool CastsShadow { get; set; }
    public Bounds? Room { get; set; } = default!;
}
