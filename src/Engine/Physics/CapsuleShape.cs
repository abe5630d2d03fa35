namespace Zumel.Engine;

public class CapsuleShape : Shape
{
    public float Radius { get; set; }
    public float Height { get; set; }
    public int Axis { get; set; } = 1;
}
