namespace Zumel.Engine;

public class WalkArea : Component
{
    public Vector3 Size { get; set; }
    public int Area { get; set; }
}
