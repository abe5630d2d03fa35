namespace Zumel.HillSledding;

public sealed partial class SledBoyPose
{
    /// <summary>An arm or a leg.</summary>
    public sealed class Limb(SceneObject upper, SceneObject lower, SceneObject end, SceneObject root)
    {
        public readonly SceneObject upper = upper;
        public readonly SceneObject end = end;
        public readonly Quaternion endRest = Quaternion.Conjugate(root.Rotation) * end.Rotation;        // in the figure's own frame

        private readonly Quaternion handInLower = end.LocalRotation;

        /// <summary>From its lower joint to its end, as they are now.</summary>
        public Vector3 Way => (end.Position - lower.Position).Normalized;

        public float Length { get; } = Vector3.Distance(upper.Position, lower.Position) + Vector3.Distance(lower.Position, end.Position);

        /// <summary>Elbow or knee point to the pole. Without a rotation the end stays in line with the lower bone, as a hand does.</summary>
        public void Solve(Vector3 target, Vector3 pole, Quaternion? endRotation = null)
        {
            new Engine.Limb(upper, lower, end).Reach(target, pole, 1);
            if (endRotation is { } turn) end.Rotation = turn;
            else end.LocalRotation = handInLower;
        }
    }
}
