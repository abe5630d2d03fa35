namespace Zumel.Engine;

/// <summary>A pose put aside: each bone as it stands on its parent, ordered like <see cref="Skeleton.Bones"/>.</summary>
public class Pose
{
    public (Vector3 Position, Quaternion Rotation, Vector3 Scale)[] Bones = [];
}
