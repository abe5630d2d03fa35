namespace Zumel.Activities;

/// <summary>The boy at the block, as its camera sees him: both hands hold the axe, and he bends with its swing.</summary>
internal sealed class ChoppingBoy : Component
{
    private const float BentDegrees = 17;       // as the blade comes down
    private const float RaisedDegrees = -10;    // as it stands over his head
    private const float NodDegrees = 14;        // he looks at the log, not at the blade
    private const float PalmLength = 0.1f;      // m from the wrist to the middle of the palm
    private const float WristDegrees = 60;      // that a hand turns at most to close round the handle
    private const float FistClosed = 0.9f;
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
        Hold(isLeft: false, RightGrip, elbowWay);
        Hold(isLeft: true, LeftGrip, elbowWay with { X = -elbowWay.X });
    }

    private void Bend(Bone bone, float degrees)
    {
        var joint = bones.Find(bone)!;
        joint.Rotation = Rotation.About(Object.Right, degrees) * joint.Rotation;
    }

    private void Hold(bool isLeft, float alongHandle, Vector3 elbow)
    {
        var arm = bones.Arm(isLeft);
        var shoulder = arm.Upper;
        var wrist = arm.End;
        var turn = wrist.LocalRotation;
        var handle = axe.PointToWorld(Vector3.Forward * alongHandle);
        Reach(Maths.Towards(handle, shoulder.Position, PalmLength));
        wrist.LocalRotation = turn;

        // The knuckles lie along the handle, and that in the palm.
        var knuckles = At(isLeft ? Bone.LeftIndex1 : Bone.RightIndex1) - At(isLeft ? Bone.LeftLittle1 : Bone.RightLittle1);
        var grasping = Rotation.Towards(wrist.Rotation, Rotation.Between(knuckles.Normalized, axe.Forward) * wrist.Rotation, WristDegrees);
        wrist.Rotation = grasping;
        var fingers = (At(isLeft ? Bone.LeftMiddle1 : Bone.RightMiddle1) - wrist.Position).Normalized;
        Reach(handle - fingers * PalmLength);
        wrist.Rotation = grasping;
        bones.CloseFingers(isLeft, FistClosed);

        void Reach(Vector3 place) => arm.Reach(place, shoulder.Position + Object.Rotation * elbow, 1);
        Vector3 At(Bone bone) => bones.Find(bone)?.Position ?? wrist.Position;
    }
}
