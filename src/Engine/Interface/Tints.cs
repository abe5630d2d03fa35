namespace Zumel.Engine;

public class Tints
{
    public Color Normal { get; set; }
    public Color Over { get; set; }
    public Color Pressed { get; set; }
    public Color Off { get; set; }
    public float Seconds { get; set; } = 0.1f;
}
