namespace Zumel.Characters;

/// <summary>Santa's arms in the slap, laid over the clip: the right palm goes to a place, the left hand stays out of the picture.</summary>
internal sealed class SantaArms
{
    private const float PalmDepth = 0.025f;         // m from the bones to the mitten's palm

    // In Santa's own axes.
    private static readonly Vector3 rightElbow = new(0.7f, -0.8f, 0.1f);
    private static readonly Vector3 leftElbow = new(-0.65f, -1, 0.1f);
    private static readonly Vector3 leftRest = new(-0.72f, -0.68f, 0.16f);      // m from his chest, at the height of the shoulder

    private readonly SceneObject santa;
    private readonly Skeleton bones;
    private readonly Vector3 palmCenter;
    private readonly Quaternion palmBasis;

    public SantaArms(SceneObject santa, Skeleton bones)
    {
        this.santa = santa;
        this.bones = bones;
        var hand = At(Bone.RightHand);
        var index = hand.PointToLocal(At(Bone.RightIndex1).Position);
        var thumb = hand.PointToLocal(At(Bone.RightThumb1).Position);
        var facing = Vector3.Cross(index, thumb).Normalized;
        palmCenter = 0.55f * index + 0.15f * thumb + PalmDepth * facing;
        palmBasis = Rotation.Look(facing, index.Normalized);
    }

    private SceneObject At(Bone bone) => bones.Find(bone)!;

    /// <summary><paramref name="facing"/> looks out of the palm, with the fingers as its up.</summary>
    public void Pose(Vector3 palm, Quaternion facing, float weight)
    {
        var hand = At(Bone.RightHand);
        var turn = facing * Quaternion.Inverse(palmBasis);
        var wrist = palm - turn * (palmCenter * hand.WorldScale);
        Reach(left: false, wrist, rightElbow, weight);
        hand.Rotation = Quaternion.Slerp(hand.Rotation, turn, weight);

        var chest = At(Bone.Chest).Position with { Y = At(Bone.LeftUpperArm).Position.Y };
        Reach(left: true, chest + santa.Rotation * leftRest, leftElbow, weight);
    }

    /// <summary>A hand that is still behind him comes round his side, as it does in the clip.</summary>
    private void Reach(bool left, Vector3 target, Vector3 elbowWay, float weight)
    {
        var arm = bones.Arm(left);
        arm.Reach(target, arm.Upper.Position + santa.Rotation * elbowWay, weight, by: santa.Right * elbowWay.X);
    }
}
