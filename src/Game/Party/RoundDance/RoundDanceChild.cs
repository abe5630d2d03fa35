namespace Zumel.Characters;

/// <summary>One dancer of a ring: sways, steps sideways over the snow and holds hands. The ring says where.</summary>
public partial class RoundDanceChild : Component
{
    private const string Prefix = "mixamorig:";
    private const float UsualHeight = 1.45f;        // m: the measures below are for a child of this size
    private const float StepWidth = 0.095f;         // m
    private const float StepHeight = 0.085f;        // m
    private const float FootHeight = 0.07f;         // m from the snow to the ankle
    private const float HalfStance = 0.12f;         // m from the middle to a foot
    private const float ReachShare = 0.995f;        // of an arm's length that it stretches at most

    [Copied] public float height = 2.5f;            // m

    private SceneObject? hips;
    private SceneObject? spine;
    private SceneObject? head;
    private Limb? leftLeg;
    private Limb? rightLeg;
    private Limb? leftArm;
    private Limb? rightArm;
    private (SceneObject Bone, Vector3 Position, Quaternion Rotation)[]? rest;
    private float shoulderRestLocalY;
    private float leftShoulderX;
    private float rightShoulderX;
    private float leftReachLocal;
    private float rightReachLocal;

    public bool HandsWithinReach { get; private set; } = true;
    public float Height => height;
    public void SetHeight(float metres) => height = metres;

    public bool Ready => hips != null && leftLeg != null && rightLeg != null && leftArm != null && rightArm != null;
    public float ShoulderHeight { get { Prepare(); return shoulderRestLocalY * MathF.Abs(Object.WorldScale.Y); } }
    public float WristOffset => 0.045f * Size;
    public float LeftDanceSpan => DanceSpan(leftShoulderX, leftReachLocal);
    public float RightDanceSpan => DanceSpan(rightShoulderX, rightReachLocal);
    public float LeftArmReach => leftArm?.Length ?? 0;
    public float RightArmReach => rightArm?.Length ?? 0;
    public Vector3 LeftShoulder => leftArm?.Upper.Position ?? Object.Position;
    public Vector3 RightShoulder => rightArm?.Upper.Position ?? Object.Position;
    public Vector3 LeftWrist => leftArm?.End.Position ?? Object.Position;
    public Vector3 RightWrist => rightArm?.End.Position ?? Object.Position;

    private float Size => height / UsualHeight;

    private float DanceSpan(float shoulder, float reach)
    {
        Prepare();
        return WristOffset + MathF.Abs(shoulder * Object.WorldScale.X) + reach * MathF.Abs(Object.WorldScale.Y) * 0.96f;
    }

    /// <summary>Stops its own motions and remembers how it stands at rest.</summary>
    public void Prepare()
    {
        if (rest != null) return;
        foreach (var motion in Object.AllBelow<Motion>(inactiveToo: true)) motion.IsEnabled = false;
        var all = new List<SceneObject>();
        Gather(Object, all);
        rest = [.. all.Select(b => (b, b.LocalPosition, b.LocalRotation))];
        var named = new Dictionary<string, SceneObject>();
        foreach (var bone in all) named[bone.Name] = bone;

        hips = Named("Hips");
        spine = Named("Spine");
        head = Named("Head");
        leftLeg = Chain("LeftUpLeg", "LeftLeg", "LeftFoot");
        rightLeg = Chain("RightUpLeg", "RightLeg", "RightFoot");
        leftArm = Chain("LeftArm", "LeftForeArm", "LeftHand");
        rightArm = Chain("RightArm", "RightForeArm", "RightHand");
        if (leftArm == null || rightArm == null) return;
        var left = Object.PointToLocal(leftArm.Upper.Position);
        var right = Object.PointToLocal(rightArm.Upper.Position);
        leftShoulderX = left.X;
        rightShoulderX = right.X;
        shoulderRestLocalY = (left.Y + right.Y) / 2;
        leftReachLocal = leftArm.LengthIn(Object);
        rightReachLocal = rightArm.LengthIn(Object);

        SceneObject? Named(string bone) => named.GetValueOrDefault(Prefix + bone);

        Limb? Chain(string upper, string lower, string end) =>
            Named(upper) is { } a && Named(lower) is { } b && Named(end) is { } c ? new(a, b, c, Object) : null;
    }

    private static void Gather(SceneObject from, List<SceneObject> all)
    {
        all.Add(from);
        foreach (var child in from.Children) Gather(child, all);
    }

    /// <summary>Every bone goes back to its rest; the figure stays where it is.</summary>
    public void ResetToRestPose()
    {
        for (var i = 1; i < (rest?.Length ?? 0); i++)
        {
            var (bone, position, rotation) = rest![i];
            if (!bone.Alive) continue;
            bone.LocalPosition = position;
            bone.LocalRotation = rotation;
        }
    }

    public void Pose(TreeRoundDance dance, float time, float phase, Vector3 leftGrip, Vector3 rightGrip)
    {
        PoseBody(dance, time, phase);
        PoseArms(time, phase, leftGrip, rightGrip);
    }

    public void PoseBody(TreeRoundDance dance, float time, float phase)
    {
        Prepare();
        if (!Ready) return;
        HandsWithinReach = true;
        ResetToRestPose();
        var step = dance.StepFrequency * time * MathF.Tau + phase;
        hips!.Position += Vector3.Up * (Size * 0.009f * (1 - MathF.Cos(2 * step)));
        if (spine != null) spine.Rotation = Rotation.About(Object.Forward, MathF.Sin(step) * 1.3f) * spine.Rotation;
        if (head != null) head.Rotation = Rotation.About(Vector3.Up, MathF.Sin(0.9f * time + phase) * 3) * head.Rotation;
        Step(dance, leftLeg!, -1, step);
        Step(dance, rightLeg!, 1, step + MathF.PI);
    }

    private void Step(TreeRoundDance dance, Limb leg, int side, float step)
    {
        var place = Object.Position + Object.Right * ((side * HalfStance + MathF.Sin(step) * StepWidth) * Size);
        var lift = MathF.Max(0, MathF.Cos(step));
        place.Y = dance.GroundHeight(place) + (FootHeight + lift * lift * StepHeight) * Size;
        var belowKnee = Object.Position + Object.Forward * (0.6f * Size) + Object.Right * (side * 0.16f * Size);
        var knee = belowKnee + Object.Up * (0.36f * height);
        leg.Solve(place, knee, Object.Rotation * leg.EndRest);
    }

    public void PoseArms(float time, float phase, Vector3 leftGrip, Vector3 rightGrip)
    {
        if (!Ready) return;
        HandsWithinReach = true;
        Hold(leftArm!, -1, leftGrip);
        Hold(rightArm!, 1, rightGrip);
    }

    private void Hold(Limb arm, int side, Vector3 grip)
    {
        var shoulder = arm.Upper.Position;
        var reach = arm.Length * ReachShare;
        var way = grip - Object.Right * (side * WristOffset) - shoulder;
        if (way.Length() > reach)
        {
            HandsWithinReach = false;
            way = way.Normalized * reach;
        }
        var elbow = shoulder - Object.Up * (0.8f * Size) + Object.Forward * (0.12f * Size);
        arm.Solve(shoulder + way, elbow, Object.Rotation * arm.EndRest);
    }
}
