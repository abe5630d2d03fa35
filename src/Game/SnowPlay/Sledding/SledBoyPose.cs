namespace Zumel.HillSledding;

/// <summary>Poses a child of the hill without clips, anywhere between walking and sitting on his vehicle.</summary>
public sealed partial class SledBoyPose
{
    private const string Prefix = "mixamorig:";
    private const float HipsShare = 0.49f;      // of his height
    private const float BlendSpeed = 5;         // per second, between standing and walking
    private const float WalkingLean = 7;        // degrees
    private const float SledLean = 20;          // degrees of the spine
    private const float PanLean = 57;           // degrees of the hips
    private const float SledNod = -8;           // degrees
    private const float PanNod = -35;           // degrees
    private const float ArmHang = 0.82f;        // share of its length by which a hand hangs below its shoulder
    private const float LegStretch = 0.98f;     // share of its length

    // Metres, for a child of size 1. Points are for his right side: in his own frame while he stands, else in his vehicle's.
    private const float AboveSeat = 0.1f;
    private const float Stride = 0.29f;
    private const float StepLift = 0.14f;
    private const float Ankle = 0.07f;
    private const float HalfStance = 0.12f;
    private const float HandAside = 0.24f;
    private const float ArmSwing = 0.17f;
    private const float Palm = 0.04f;           // from the wrist to what he holds
    private static readonly Vector3 footOnSled = new(0.14f, 0.07f, 0.42f);
    private static readonly Vector3 footOnPan = new(0.14f, 0.035f, 0.52f);
    private static readonly Vector3 standingKnee = new(0.15f, 0.6f, 0.7f);
    private static readonly Vector3 seatedKnee = new(0.16f, 0.5f, 0.29f);
    private static readonly Vector3 standingElbow = new(0.2f, -0.1f, -0.7f);        // from the shoulder
    private static readonly Vector3 seatedElbow = new(0.14f, -0.5f, -0.18f);        // from the shoulder

    private readonly SceneObject root;
    private readonly float size;
    private readonly SceneObject? hips;
    private readonly SceneObject? spine;
    private readonly SceneObject? neck;
    private readonly Limb? leftLeg;
    private readonly Limb? rightLeg;
    private readonly Limb? leftArm;
    private readonly Limb? rightArm;
    private readonly List<(SceneObject Bone, Vector3 Position, Quaternion Rotation)> rest = [];     // of the bones that are moved
    private float walkingBlend;

    public float Height { get; }

    /// <summary>Metres above his feet.</summary>
    public float HandHeight { get; }
    public bool Valid => hips != null && spine != null && leftLeg != null && rightLeg != null && leftArm != null && rightArm != null;

    /// <summary>Of his right hand: there he holds what he takes along.</summary>
    public SceneObject? RightPalm { get; }

    public SledBoyPose(SceneObject root, float size)
    {
        this.root = root;
        this.size = size;
        hips = FindBone("Hips");
        spine = FindBone("Spine");
        neck = FindBone("Neck");
        leftLeg = FindLimb("LeftUpLeg", "LeftLeg", "LeftFoot");
        rightLeg = FindLimb("RightUpLeg", "RightLeg", "RightFoot");
        leftArm = FindLimb("LeftArm", "LeftForeArm", "LeftHand");
        rightArm = FindLimb("RightArm", "RightForeArm", "RightHand");
        Height = hips == null ? SleddingLoop.UsualHeight : Vector3.Distance(root.Position, hips.Position) / HipsShare;
        if (rightArm == null) return;
        HandHeight = rightArm.upper.Position.Y - root.Position.Y - ArmHang * rightArm.Length;
        RightPalm = new("Palm", rightArm.end) { Position = rightArm.end.Position + rightArm.Way * (Palm * size) };
    }

    private SceneObject? FindBone(string name)
    {
        var bone = root.Find(Prefix + name);
        if (bone != null) rest.Add((bone, bone.LocalPosition, bone.LocalRotation));
        return bone;
    }

    private Limb? FindLimb(string upper, string lower, string end) =>
        FindBone(upper) is { } a && FindBone(lower) is { } b && FindBone(end) is { } c ? new(a, b, c, root) : null;

    /// <summary><paramref name="phase"/> is that of his gait, in radians. With no time passing, nothing is blended.</summary>
    public void Apply(
        SleddingLoop loop, SledVehicle vehicle, float seated, float phase, bool walking, float towing, Vector3 towHand, float deltaTime)
    {
        if (!Valid) return;
        seated = Math.Clamp(seated, 0, 1);
        walkingBlend = Maths.Towards(walkingBlend, walking ? 1 : 0, deltaTime > 0 ? BlendSpeed * deltaTime : 1);
        foreach (var (bone, position, rotation) in rest)
        {
            bone.LocalPosition = position;
            bone.LocalRotation = rotation;
        }

        var leftFoot = StandingFoot(loop, -1, phase);
        var rightFoot = StandingFoot(loop, 1, phase + MathF.PI);
        var crouch = MathF.Max(0, MathF.Max(TooHighFor(leftLeg!, leftFoot), TooHighFor(rightLeg!, rightFoot)));
        var onSeat = vehicle.seat.Position + vehicle.Object.Up * (AboveSeat * size);
        hips!.Position = BetweenFeetAndSeat(hips.Position - Vector3.Up * crouch, onSeat, seated);
        Lean(hips, vehicle.isSled ? 0 : seated * PanLean);
        Lean(spine, walkingBlend * WalkingLean + (vehicle.isSled ? seated * SledLean : 0));
        Lean(neck, seated * (vehicle.isSled ? SledNod : PanNod));

        var onSnow = loop.GroundRotation(root.Position, root.Forward);
        var footTurn = Quaternion.Slerp(onSnow, vehicle.Object.Rotation, seated);
        PoseLeg(leftLeg!, -1, leftFoot, footTurn, vehicle, seated);
        PoseLeg(rightLeg!, 1, rightFoot, footTurn, vehicle, seated);
        PoseArm(leftArm!, -1, SwingingHand(-1, phase + MathF.PI), vehicle.leftGrip, seated);
        PoseArm(rightArm!, 1, Vector3.Lerp(SwingingHand(1, phase), towHand, towing), vehicle.rightGrip, seated);
    }

    /// <summary>Nobody can rise from behind his own feet: he brings his weight over them, low down, and only then stands up.</summary>
    private static Vector3 BetweenFeetAndSeat(Vector3 standing, Vector3 onSeat, float seated)
    {
        var risen = 1 - seated;
        var place = Vector3.Lerp(standing, onSeat, seated * seated);
        return place with { Y = Maths.Lerp(onSeat.Y, standing.Y, risen * risen) };
    }

    private static Vector3 OnSide(Vector3 point, int side) => point with { X = point.X * side };

    private Vector3 StandingFoot(SleddingLoop loop, int side, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var place = root.Position + root.Rotation * new Vector3(side * HalfStance, 0, walkingBlend * sin * Stride) * size;
        return loop.Surface(place, (Ankle + walkingBlend * MathF.Max(0, cos) * StepLift) * size);
    }

    /// <summary>Metres by which his hips must come down for a foot to get there: this is also what makes him bob.</summary>
    private static float TooHighFor(Limb leg, Vector3 foot)
    {
        var way = leg.upper.Position - foot;
        var reach = LegStretch * leg.Length;
        return way.Y - MathF.Sqrt(MathF.Max(0, reach * reach - way.Flat.LengthSquared()));
    }

    private void Lean(SceneObject? bone, float degrees)
    {
        if (bone != null && degrees != 0) bone.Rotation = Rotation.About(root.Right, degrees) * bone.Rotation;
    }

    private void PoseLeg(Limb leg, int side, Vector3 standing, Quaternion footTurn, SledVehicle vehicle, float seated)
    {
        var sitting = vehicle.Object.PointToWorld(OnSide(vehicle.isSled ? footOnSled : footOnPan, side));
        var knee = root.Position + root.Rotation * OnSide(standingKnee, side) * size;
        knee = Vector3.Lerp(knee, vehicle.Object.PointToWorld(OnSide(seatedKnee, side)), seated);
        leg.Solve(Vector3.Lerp(standing, sitting, seated), knee, footTurn * leg.endRest);
    }

    private Vector3 SwingingHand(int side, float angle) =>
        root.Position + root.Rotation * new Vector3(side * HandAside * size, HandHeight, walkingBlend * MathF.Sin(angle) * ArmSwing * size);

    private void PoseArm(Limb arm, int side, Vector3 standing, SceneObject grip, float seated)
    {
        var shoulder = arm.upper.Position;
        var wrist = Maths.Towards(grip.Position, shoulder, Palm * size);
        var elbow = root.Rotation * OnSide(Vector3.Lerp(standingElbow, seatedElbow, seated), side) * size;
        arm.Solve(Vector3.Lerp(standing, wrist, seated), shoulder + elbow);
    }
}
