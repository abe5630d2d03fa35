namespace Zumel.Leisure;

/// <summary>
/// One arm while it handles a thing, laid over the animation. A frame takes four steps: <see cref="Reach"/>,
/// <see cref="Curl"/>, <see cref="LayThumb"/>, <see cref="Blend"/>.
/// </summary>
internal sealed class CareArmState
{
    private const float LifeSizeArm = 0.57f;            // m
    private const float FarthestReach = 0.94f;          // share of its length
    private const float PalmShare = 0.75f;              // of the way from the wrist to the knuckles
    private const float MostTwist = 95;                 // degrees of the forearm
    private const float TwistSpeed = 240;               // degrees a second
    private const float MostWristBend = 55;             // degrees that the wrist is asked to bend
    private const float WristLimit = 65;                // degrees that it may end up with
    private const float UpperArmSpeed = 150;            // degrees a second
    private const float ForearmSpeed = 180;             // degrees a second, also of the hand

    // Places in the list of bones; each finger has three.
    private const int Thumb = 3;
    private const int Index = 6;
    private const int Middle = 9;
    private const int Little = 15;
    private const int BoneCount = 18;

    private static readonly Vector3 elbowPole = new(0.24f, -0.22f, 0.05f);      // from the right shoulder, in life size

    private readonly DadLeisureAI dad;
    private readonly bool left;
    private readonly SceneObject upper;
    private readonly SceneObject lower;
    private readonly SceneObject hand;
    private readonly SceneObject[] bones;
    private readonly Quaternion[] neutral;
    private readonly Quaternion[] basePose = new Quaternion[BoneCount];
    private readonly Quaternion[] previousWorld = new Quaternion[3];
    private readonly Quaternion[] targetWorld = new Quaternion[3];

    // The axes of the flat hand, in its own space.
    private readonly Vector3 along;                     // from the wrist to the knuckles
    private readonly Vector3 normal;                    // where the palm faces
    private readonly Vector3 across;                    // from the little finger to the index finger

    private readonly Vector3 rest;                      // where the hand was, in the father's space
    private readonly float sign;                        // the side to which the fingers curl
    private float twist;                                // degrees
    private Quaternion previousTurn;                    // the father's: his arm goes along as he turns round

    public CareArmState(DadLeisureAI dad, Skeleton skeleton, bool left)
    {
        this.dad = dad;
        this.left = left;
        var arm = skeleton.Arm(left);
        (upper, lower, hand) = arm;
        length = arm.Length;
        var thumb = left ? Bone.LeftThumb1 : Bone.RightThumb1;
        bones = [upper, lower, hand, .. Enumerable.Range(0, BoneCount - Thumb).Select(i => skeleton.Find(thumb + i)!)];
        neutral = Array.ConvertAll(bones, skeleton.RestRotation);
        rest = dad.Object.PointToLocal(hand.Position);
        RememberPose();

        var toKnuckles = ((bones[Index].Position + bones[Little].Position) / 2 - hand.Position).Normalized;
        var overKnuckles = (bones[Index].Position - bones[Little].Position).Along(toKnuckles).Normalized;
        sign = left ? 1 : -1;
        along = hand.DirectionToLocal(toKnuckles);
        across = hand.DirectionToLocal(overKnuckles);
        normal = sign * Vector3.Cross(across, along);
    }

    public float length { get; }

    /// <summary>How many times larger than life he is.</summary>
    public float Unit => length / LifeSizeArm;

    public Vector3 Shoulder => upper.Position;
    public Vector3 Rest => dad.Object.PointToWorld(rest);
    public Vector3 Along => hand.DirectionToWorld(along);
    public Vector3 Normal => hand.DirectionToWorld(normal);
    public Vector3 Across => hand.DirectionToWorld(across);
    public Vector3 Knuckle => bones[Middle].Position;
    public Vector3 Palm => Vector3.Lerp(hand.Position, Knuckle, PalmShare);
    public Vector3 ThumbRoot => bones[Thumb].Position;
    public Vector3 ThumbTip => Fingers.Tip(bones[Thumb + 2]);
    public Vector3 IndexTip => Fingers.Tip(bones[Index + 2]);

    /// <summary>Takes the wrist to the target with a flat hand. The forearm does most of the turning, the wrist only the rest.</summary>
    public void Reach(Vector3 target, Vector3 fingers, Vector3 palm)
    {
        for (var i = 0; i < BoneCount; i++) basePose[i] = bones[i].LocalRotation;
        for (var i = Thumb; i < BoneCount; i++) bones[i].LocalRotation = neutral[i];

        var pole = Shoulder + dad.Object.Rotation * (elbowPole with { X = left ? -elbowPole.X : elbowPole.X }) * Unit;
        dad.Arms.Reach(left, Maths.Towards(Shoulder, target, FarthestReach * length), pole, 1);
        hand.LocalRotation = neutral[2];
        TwistForearm(palm);

        var wanted = Rotation.Look(palm, fingers) * Quaternion.Inverse(Rotation.Look(normal, along));
        hand.Rotation = Rotation.Towards(hand.Rotation, wanted, MostWristBend);
    }

    private void TwistForearm(Vector3 palm)
    {
        const float tooSteep = 0.005f;                  // a palm that faces along the forearm says nothing about its twist
        var axis = (hand.Position - lower.Position).Normalized;
        var now = Normal.Along(axis);
        var wanted = palm.Along(axis);
        if (now.LengthSquared() > tooSteep && wanted.LengthSquared() > tooSteep)
        {
            var goal = twist + Maths.AngleTo(twist, Rotation.SignedAngle(now, wanted, axis));
            twist = Maths.Towards(twist, Math.Clamp(goal, -MostTwist, MostTwist), TwistSpeed * Time.Delta);
        }
        lower.Rotation = Rotation.About(axis, twist) * lower.Rotation;
    }

    /// <summary>Closes the four fingers by so many degrees at their three joints.</summary>
    public void Curl(Vector3 degrees, float indexShare = 1)
    {
        var axis = Across * sign;
        for (var i = Index; i < BoneCount; i++)
            bones[i].Rotation = Rotation.About(axis, degrees[i % 3] * (i < Middle ? indexShare : 1)) * bones[i].Rotation;
    }

    /// <summary>All angles are degrees.</summary>
    public void LayThumb(Vector3 target, int passes, float step, float knuckleLimit, float limit)
    {
        for (var pass = 0; pass < passes; pass++)
            Fingers.BendTowards(bones.AsSpan(Thumb, 3), target, step, neutral.AsSpan(Thumb, 3), knuckleLimit, limit);
    }

    /// <summary>Mixes the result into the animation. No joint jumps, and the wrist is never wrung.</summary>
    public void Blend(float weight)
    {
        for (var i = 0; i < BoneCount; i++) bones[i].LocalRotation = Quaternion.Slerp(basePose[i], bones[i].LocalRotation, weight);
        for (var i = 0; i < targetWorld.Length; i++) targetWorld[i] = bones[i].Rotation;
        var turn = dad.Object.Rotation * Quaternion.Inverse(previousTurn);
        for (var i = 0; i < targetWorld.Length; i++)
            bones[i].Rotation = Rotation.Towards(turn * previousWorld[i], targetWorld[i], (i == 0 ? UpperArmSpeed : ForearmSpeed) * Time.Delta);

        var animatedBend = MathF.Max(WristLimit, Rotation.Angle(neutral[2], basePose[2]));
        hand.LocalRotation = Rotation.Towards(neutral[2], hand.LocalRotation, Maths.Lerp(animatedBend, WristLimit, weight));
        RememberPose();
    }

    private void RememberPose()
    {
        for (var i = 0; i < previousWorld.Length; i++) previousWorld[i] = bones[i].Rotation;
        previousTurn = dad.Object.Rotation;
    }
}
