namespace Zumel.Engine;

public class WalkPath
{
    public PathStatus Status { get; internal set; } = default!;
    public Items<Vector3> Corners { get; internal set; } = new();
    public float Length { get; internal set; }
}
