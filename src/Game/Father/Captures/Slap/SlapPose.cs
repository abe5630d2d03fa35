namespace Zumel.Leisure;

/// <summary>His hands and his face while he holds the boy and strikes, laid over the clips so that they meet the boy's face.</summary>
internal sealed class SlapPose(DadLeisureAI dad)
{
    private enum Moment { None, Grab, Swing }

    public const float ChangeGripSeconds = 0.4f;       // from both fists to the left one

    // Shares of the grab.
    private const float ReachFrom = 0.08f;
    private const float LiftFrom = 0.32f;
    private const float ScarfFrom = 0.46f;
    private const float LiftTo = 0.9f;
    private const float WristRestFrom = 0.75f;
    private const float StoopedBy = 0.28f;
    private const float Stoop = 43;             // degrees, to a boy on the floor
    private const float LadderLean = 10;        // degrees, to a boy on the ladder
    private const float LadderTwist = 25;       // degrees that bring his left shoulder forward
    private const float LeapKnee = 62;          // degrees: one knee comes up in his leap, the other leg trails
    private const float LeapShin = 95;
    private const float TrailingKnee = 12;
    private const float TrailingShin = 42;

    // Shares of the swing.
    public const float StrikeFrom = 0.34f;
    public const float Impact = 0.52f;
    public const float StrikeTo = 0.67f;
    private const float RaiseFrom = 0.08f;
    private const float RaiseTo = 0.24f;
    private const float Contact = 0.43f;
    private const float LowerFrom = 0.7f;
    private const float LowerTo = 0.94f;
    private const float PalmTurnFrom = 0.3f;
    private const float PalmTurnTo = 0.5f;
    private const float WidestTwist = 105;      // degrees of the forearm

    // Metres to his right, up and ahead of him. The hands count from the boy's eye, the elbows from himself at that height.
    private static readonly Vector3 collar = new(-0.22f, -0.38f, -0.25f);
    private static readonly Vector3 leftElbow = new(-0.95f, -0.73f, 0);
    private static readonly Vector3 rightElbow = new(1.05f, -0.65f, 0);
    private static readonly Vector3 windUp = new(0.46f, 0.08f, -0.85f);
    private static readonly Vector3 contact = new(0.37f, 0.02f, -0.45f);
    private static readonly Vector3 followThrough = new(0.02f, -0.09f, -0.34f);
    private static readonly Vector3 finish = new(-0.5f, -0.2f, -0.4f);
    private static readonly Vector3 knuckles = new(0.3f, 0.9f, -0.15f);         // the way the fist on the collar points
    private static readonly Vector3 inFist = new(0.055f, -0.035f, 0);            // from the middle knuckle
    private static readonly Vector3 raisedPalm = new Vector3(-0.69f, 0, 0.72f).Normalized;
    private static readonly Vector3 atticElbow = new(-1, 1.8f, 0);              // from his feet

    private Moment slapPosePhase;
    private bool liftingFromAttic;
    private float atticReach;       // how far his left hand is up at a boy on the ladder
    private Vector3 atticGrip;
    private float leap;             // how far he is up in the air
    private double changesGripSince = double.NegativeInfinity;
    private float slapGrabProgress;
    private float slapSwingProgress;
    private float slapRelease;      // how far the collar is let go
    private float slapExpressionWeight;
    private Quaternion? slapRightWristRest;

    /// <summary>Where the boy's eye is held.</summary>
    public Vector3 slapStrikeEye { get; private set; }

    /// <summary>How far the boy is pulled up.</summary>
    public float Lift => Between(LiftFrom, LiftTo, slapGrabProgress);

    public DadLook slapExpression => new(Angry: dad.slapAngry, Furious: dad.slapFurious, MouthOpen: dad.slapMouthOpen);

    public void Clear()
    {
        slapPosePhase = Moment.None;
        slapRightWristRest = null;
        slapGrabProgress = 0;
        slapSwingProgress = 0;
        slapRelease = 0;
        slapExpressionWeight = 0;
        ShowScarf(false);
    }

    /// <param name="leap">How far he is up in the air, 0 to 1.</param>
    public void ReachUp(Vector3 grip, float weight, float leap = 0)
    {
        atticGrip = grip;
        atticReach = weight;
        this.leap = leap;
    }

    public void BeginGrab(bool fromFloor, bool fromBothFists)
    {
        changesGripSince = fromBothFists ? Time.Now : double.NegativeInfinity;
        liftingFromAttic = fromFloor;
        slapPosePhase = Moment.Grab;
    }

    public void FollowGrab(float share) => slapGrabProgress = share;

    /// <summary>The boy comes up as far as the walls let him, and the hand on his collar no further.</summary>
    public void HoldAt(Vector3 eye) => slapStrikeEye = eye;

    public void BeginSwing() => slapPosePhase = Moment.Swing;

    public void FollowSwing(float share) => slapSwingProgress = share;

    public void LetGo(float share) => slapRelease = share;

    public void ShowWrath(float weight) => slapExpressionWeight = weight;

    public void UpdateSlapPresentation()
    {
        if (atticReach > 0)
        {
            dad.Body.Bend(Bone.Spine, LadderLean * atticReach, turn: LadderTwist * atticReach);
            dad.Body.Bend(Bone.Head, -LadderLean * atticReach, turn: -LadderTwist * atticReach);       // his eyes stay on the boy
            var pole = dad.Body.Position + dad.Object.Rotation * atticElbow;
            dad.Arms.LayHand(left: true, atticGrip, atticGrip - dad.Eye, palm: dad.Body.Right, pole, atticReach);
        }
        if (leap > 0)
        {
            dad.Body.Bend(Bone.RightUpperLeg, -LeapKnee * leap);
            dad.Body.Bend(Bone.RightLowerLeg, LeapShin * leap);
            dad.Body.Bend(Bone.LeftUpperLeg, TrailingKnee * leap);
            dad.Body.Bend(Bone.LeftLowerLeg, TrailingShin * leap);
        }
        if (slapPosePhase == Moment.None) return;
        dad.Face.Wear(slapExpression, slapExpressionWeight);
        if (liftingFromAttic) dad.Body.Bend(Bone.Spine, Stoop * Between(0, StoopedBy, slapGrabProgress) * (1 - Lift));

        var grip = slapPosePhase == Moment.Grab ? Between(ReachFrom, LiftFrom, slapGrabProgress) : 1 - slapRelease;
        grip *= Maths.Smooth(Time.Since(changesGripSince) / ChangeGripSeconds);
        Reach(left: true, slapStrikeEye, collar, leftElbow, grip);
        RaiseFist(grip);

        if (dad.Body.Find(Bone.RightHand) is not { } hand || dad.Body.Find(Bone.RightLowerArm) is not { } forearm) return;
        if (slapPosePhase == Moment.Swing) Swing(forearm, hand);
        else if (slapGrabProgress > WristRestFrom) slapRightWristRest ??= StraightWrist(forearm, hand);
    }

    private void Reach(bool left, Vector3 eye, Vector3 hand, Vector3 elbow, float weight)
    {
        var size = dad.Body.Size;
        var pole = dad.Body.Position with { Y = eye.Y } + dad.Object.Rotation * elbow * size;
        dad.Arms.Reach(left, eye + dad.Object.Rotation * hand * size, pole, weight);
    }

    /// <summary>The wrist is below the picture; bent up, the fist is seen under the boy's chin, with his scarf in it.</summary>
    private void RaiseFist(float weight)
    {
        if (dad.Body.Find(Bone.LeftHand) is not { } hand || dad.Body.Find(Bone.LeftMiddle1) is not { } finger) return;
        var raised = Rotation.Between(finger.Position - hand.Position, dad.Object.Rotation * knuckles);
        hand.Rotation = Quaternion.Slerp(hand.Rotation, raised * hand.Rotation, weight);
        ShowScarf(slapRelease <= 0 && slapGrabProgress > ScarfFrom);
    }

    /// <summary>In his left fist, as that is posed now.</summary>
    public void ShowScarf(bool isGripped)
    {
        if (dad.grippedScarf is not { Alive: true } scarf) return;
        scarf.IsEnabled = isGripped;
        if (isGripped && dad.Body.Find(Bone.LeftMiddle1) is { } finger)
            scarf.Place(finger.Position + dad.Object.Rotation * inFist, dad.Object.Rotation);
    }

    /// <summary>The hand's own turn when it lies in line with the forearm.</summary>
    private Quaternion? StraightWrist(SceneObject forearm, SceneObject hand)
    {
        if (dad.Body.Find(Bone.RightMiddle1) is not { } finger) return null;
        var straighten = Rotation.Between(finger.Position - hand.Position, hand.Position - forearm.Position);
        return Quaternion.Inverse(hand.Parent!.Rotation) * straighten * hand.Rotation;
    }

    private void Swing(SceneObject forearm, SceneObject hand)
    {
        var share = slapSwingProgress;
        var way = share < Contact ? Vector3.Lerp(windUp, contact, Between(StrikeFrom, Contact, share))
            : share < Impact ? Vector3.Lerp(contact, followThrough, Between(Contact, Impact, share))
            : Vector3.Lerp(followThrough, finish, Between(Impact, StrikeTo, share));
        var weight = Between(RaiseFrom, RaiseTo, share) * (1 - Between(LowerFrom, LowerTo, share));

        var animated = hand.LocalRotation;
        Reach(left: false, slapStrikeEye, way, rightElbow, weight);
        hand.LocalRotation = Quaternion.Slerp(animated, slapRightWristRest ?? animated, weight);
        TurnPalm(forearm, hand, weight);
    }

    /// <summary>Twists the forearm until the palm meets the cheek, not the knuckles.</summary>
    private void TurnPalm(SceneObject forearm, SceneObject hand, float weight)
    {
        if (dad.Body.Find(Bone.RightIndex1) is not { } index || dad.Body.Find(Bone.RightLittle1) is not { } little) return;
        var axis = (hand.Position - forearm.Position).Normalized;
        var palm = Vector3.Cross(little.Position - hand.Position, index.Position - hand.Position).Normalized.Along(axis);
        var facing = Vector3.Lerp(raisedPalm, Vector3.Forward, Between(PalmTurnFrom, PalmTurnTo, slapSwingProgress));
        var wanted = (dad.Object.Rotation * facing).Along(axis);
        if (palm.LengthSquared() < 0.001f || wanted.LengthSquared() < 0.001f) return;
        var twist = Math.Clamp(Rotation.SignedAngle(palm, wanted, axis), -WidestTwist, WidestTwist);
        forearm.Rotation = Rotation.About(axis, twist * weight) * forearm.Rotation;
    }

    /// <summary>Eases from 0 to 1 while the share goes from one mark to the other.</summary>
    public static float Between(float from, float to, float share) => Maths.Smooth(Maths.Unlerp(from, to, share));
}
