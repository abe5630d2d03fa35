namespace Zumel.Engine;

public class Rope : Component
{
    public Body? To { get; set; } = default!;
    public Vector3 Anchor { get; set; }
    public Vector3 ToAnchor { get; set; }
    public float MinLength { get; set; }
    public float MaxLength { get; set; }
    public float Spring { get; set; } = 95;
    public float Damper { get; set; } = 14;
}
