namespace Zumel.Engine;

/// <summary>What a control multiplies the colour of its graphic with.</summary>
public class Tints
{
    public Color Normal { get; set; } = Color.White;
    public Color Over { get; set; } = Color.White;
    public Color Pressed { get; set; } = new(0.78f, 0.78f, 0.78f);
    public Color Off { get; set; } = new(0.78f, 0.78f, 0.78f, 0.5f);
    public float Seconds { get; set; } = 0.1f;
}
