namespace Zumel.Engine;

public class SphereShape : Shape
{
    public float Radius { get; set; }
}
