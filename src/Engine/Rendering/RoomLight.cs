namespace Zumel.Engine;

public class RoomLight : Component
{
    public Bounds Area { get; set; }
    public Vector3[] Ambient { get; set; } = default!;
}
