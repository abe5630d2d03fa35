namespace Zumel;

/// <summary>
/// One arm of the boy as he sees it. The wrist, a child of the eye, has a mitten for each pose and carries the forearm;
/// that carries the upper arm. The elbow goes where both must meet.
/// </summary>
public sealed class BoyArm(bool isLeft, SceneObject wrist, SceneObject[] mittens, SceneObject forearm, SceneObject upperArm)
{
    public const float BoneLength = 0.46f;      // m, of forearm and upper arm alike
    private const float Straightest = 0.9f;     // of his whole arm: for what is farther off he leans forward
    private const float MostLean = 0.5f;        // m; for what is farther still, his sleeve grows a little
    private const float Reach = 1.65f;          // m from the shoulder; from there on he lets go
    private const float Nearer = 0.05f;         // m: what he has let go he takes again only so much nearer
    private const float PalmLength = 0.105f;    // m from the wrist to the middle of the palm
    private const float PalmDepth = 0.027f;     // m from there into the palm
    private const float SinkSeconds = 0.22f;
    private const float SinkDepth = 0.9f;       // m at least
    private const float OutOfSight = 1;         // m down for each metre ahead: well below the picture
    private const float Farther = 1.25f;        // times as deep: it must be out of it a frame before it is switched off
    private const float Shift = 0.5f;           // m: to take hold of something else farther away, his hand goes down first
    private const float Regrasp = 0.15f;        // m: and so it does from here on if it has let go already

    private Vector3 lastWrist;
    private float sunk = 1;
    private HandGrip? grasped;                  // his hand goes with it, however fast
    private HandGrip? lost;                     // it went out of his reach

    public bool IsLeft => isLeft;

    private float Side => isLeft ? -1 : 1;
    private Vector3 Shoulder => ShoulderOf(isLeft);

    /// <summary>From the elbow to the wrist as he usually holds it, seen from the eye: up from the lower edge of the picture.</summary>
    public static Vector3 UsualForearm(bool isLeft) => new Vector3(isLeft ? 0.42f : -0.36f, 0.62f, 0.68f).Normalized;

    /// <summary>His right hand can stay on it as far as there.</summary>
    public static bool Reaches(SceneObject eye, Vector3 place) => Vector3.Distance(eye.PointToLocal(place), ShoulderOf(isLeft: false)) < Reach;

    private static Vector3 ShoulderOf(bool isLeft) => new(isLeft ? -0.36f : 0.36f, -0.44f, 0);

    public void Take(HandGrip grip)
    {
        var marker = grip.Object;
        var eye = wrist.Parent!;
        var place = marker.Position + marker.Rotation * new Vector3(Side * (PalmDepth + grip.radius), 0, -PalmLength);
        var isInHand = marker.IsBelow(eye);     // and brings his hand along
        var isOnWayDown = grip == lost && sunk < 1;
        var reach = grip == lost ? Reach - Nearer : Reach;
        var isTooFar = isOnWayDown || Vector3.Distance(eye.PointToLocal(marker.Position), Shoulder) > reach;
        lost = isTooFar ? grip : null;
        var isNew = !isInHand && grip != grasped && sunk < 1;
        var isElsewhere = isNew && Vector3.Distance(eye.PointToLocal(place), lastWrist) > (sunk > 0 ? Regrasp : Shift);
        if (isTooFar || isElsewhere)
        {
            Sink();
            return;
        }
        grasped = grip;
        wrist.IsEnabled = true;
        wrist.Place(place, marker.Rotation);
        lastWrist = wrist.LocalPosition;
        sunk = isInHand ? 0 : Maths.Towards(sunk, 0, Time.Delta / SinkSeconds);
        Lower();
        for (var pose = 0; pose < mittens.Length; pose++) mittens[pose].IsEnabled = pose == (int)grip.pose;
        Bend();
    }

    private void Bend()
    {
        var shoulder = Shoulder;
        var outAndDown = new Vector3(Side * 0.7f, -1, 0);
        var way = (lastWrist - shoulder).Normalized;
        var half = MathF.Min(Vector3.Distance(lastWrist, shoulder) / 2, Straightest * BoneLength);
        var bulge = outAndDown.Along(way).Normalized * MathF.Sqrt(BoneLength * BoneLength - half * half);

        var eye = wrist.Parent!.Rotation;
        var hinge = eye * Vector3.Cross(way, bulge);
        forearm.Rotation = Aligned(eye * (way * half - bulge), hinge);
        var lacking = MathF.Max(0, Vector3.Distance(lastWrist, shoulder) - 2 * half - MostLean);
        var upper = way * (half + lacking) + bulge;
        upperArm.Rotation = Aligned(eye * upper, hinge);
        upperArm.LocalScale = new(1, 1, upper.Length() / BoneLength);
    }

    /// <summary>A part of the sleeve points along its bone, its top towards the inside of the elbow.</summary>
    private static Quaternion Aligned(Vector3 bone, Vector3 hinge) => Rotation.Look(bone, Vector3.Cross(bone, hinge));

    public void Sink()
    {
        grasped = null;
        sunk = Maths.Towards(sunk, 1, Time.RealDelta / SinkSeconds);        // also in a pause, which empties his hands
        Lower();
        wrist.IsEnabled = sunk < 1;
    }

    private void Lower()
    {
        var depth = MathF.Max(SinkDepth, Farther * (lastWrist.Y + OutOfSight * lastWrist.Z));
        wrist.LocalPosition = lastWrist - Vector3.Up * (depth * sunk * sunk);
    }
}
