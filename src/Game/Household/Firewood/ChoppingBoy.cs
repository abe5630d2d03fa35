namespace Zumel.Activities;

/// <summary>The boy at the block, as its camera sees him: both hands hold the axe, and he bends with its swing.</summary>
internal sealed class ChoppingBoy : Component
{
    private const float BentDegrees = 17;       // as the blade comes down
    private const float RaisedDegrees = -10;    // as it stands over his head
    private const float NodDegrees = 14;        // he looks at the log, not at the blade
    private const float PalmLength = 0.1f;      // m from the wrist to the middle of the palm
    private const float RightGrip = 0.3f;       // m from the end of the handle
    private const float LeftGrip = 0.08f;

    private static readonly Vector3 elbowWay = new(0.6f, -1, 0.1f);     // from the right shoulder

    public SceneObject axe = null!;
    public MotionClip stance = null!;

    private Skeleton bones = null!;

    protected override void Created() => bones = Below<Skeleton>()!;

    protected override void LateFrame()
    {
        bones.Apply(stance, Maths.Wrap((float)Time.Now, stance.Length));
        Bend(Bone.Spine, Maths.Lerp(BentDegrees, RaisedDegrees, Math.Clamp(axe.Forward.Y, 0, 1)));
        Bend(Bone.Head, NodDegrees);
        Hold(Bone.RightUpperArm, Bone.RightLowerArm, Bone.RightHand, RightGrip, elbowWay);
        Hold(Bone.LeftUpperArm, Bone.LeftLowerArm, Bone.LeftHand, LeftGrip, elbowWay with { X = -elbowWay.X });
    }

    private void Bend(Bone bone, float degrees)
    {
        var joint = bones.Find(bone)!;
        joint.Rotation = Rotation.About(Object.Right, degrees) * joint.Rotation;
    }

    private void Hold(Bone upper, Bone lower, Bone hand, float alongHandle, Vector3 elbow)
    {
        var shoulder = bones.Find(upper)!;
        var wrist = bones.Find(hand)!;
        var turn = wrist.LocalRotation;
        var handle = axe.PointToWorld(Vector3.Forward * alongHandle);
        var reach = Maths.Towards(handle, shoulder.Position, PalmLength);
        LimbReach.Solve(shoulder, bones.Find(lower), wrist, reach, shoulder.Position + Object.Rotation * elbow, 1);
        wrist.LocalRotation = turn;
    }
}
