namespace Zumel.Engine;

public class BoxShape : Shape
{
    public Vector3 Size { get; set; }
}
