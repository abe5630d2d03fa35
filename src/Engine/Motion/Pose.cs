namespace Zumel.Engine;

public class Pose
{
    public (Vector3 Position, Quaternion Rotation, Vector3 Scale)[] Bones { get; set; } = default!;
}
