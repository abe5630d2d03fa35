namespace Zumel.Leisure;

/// <summary>Bends one finger or thumb so that its tip comes to a point.</summary>
internal static class Fingers
{
    private const float LastJointShare = 0.65f;         // of the length of the joint before it
    private const float Touching = 1e-5f;               // m, squared

    public static Vector3 Tip(SceneObject lastJoint) => lastJoint.PointToWorld(lastJoint.LocalPosition * LastJointShare);

    /// <summary>
    /// One pass from the tip to the knuckle. Each of the three <paramref name="joints"/> turns by at most <paramref name="step"/> degrees,
    /// and stays within its limit of the turn that it has in <paramref name="from"/>.
    /// </summary>
    public static void BendTowards(
        ReadOnlySpan<SceneObject> joints, Vector3 target, float step, ReadOnlySpan<Quaternion> from, float knuckleLimit, float limit)
    {
        for (var i = 2; i >= 0; i--)
        {
            var joint = joints[i];
            var toTip = Tip(joints[2]) - joint.Position;
            var toTarget = target - joint.Position;
            if (toTip.LengthSquared() > Touching && toTarget.LengthSquared() > Touching)
                joint.Rotation = Rotation.Towards(Quaternion.Identity, Rotation.Between(toTip, toTarget), step) * joint.Rotation;
            joint.LocalRotation = Rotation.Towards(from[i], joint.LocalRotation, i == 0 ? knuckleLimit : limit);
        }
    }
}
