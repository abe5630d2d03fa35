namespace Zumel.Cutscenes;

// The three shots in the living room.
public partial class BestMoodCutscene
{
    private const float StoppingSeconds = 0.36f;
    private const float ListeningAt = 0.14f;        // s into the walk: there he seems to stand
    private const float JumpEvery = 1.05f;          // s
    private const float JumpFrom = 0.14f;           // s
    private const float AirSeconds = 0.64f;
    private const float JumpHeight = 0.485f;        // m
    private const float CheerOpening = 26;
    private const float StarAbove = 0.424f;         // the middle of the tree, in heights of the tree

    private static readonly Vector3 walkStart = new(-1.25f, 0.72f, -10.55f);
    private static readonly Vector3 walkEnd = new(0.18f, 0.72f, -9.4f);
    private static readonly Vector3 sonListens = new(2.05f, 0.72f, -9.28f);
    private static readonly Vector3 fatherDances = new(-0.42f, 0.72f, -9.9f);
    private static readonly Vector3 sonJumps = new(1.45f, 0.72f, -9.28f);

    private void ShowEntrance(float t, float fatherOpen, float sonOpen)
    {
        var walked = Maths.Unlerp(0, entranceSeconds, t);
        var stopped = Maths.Smooth(Maths.Unlerp(entranceSeconds - StoppingSeconds, entranceSeconds, t));
        father.Pose(Vector3.Lerp(walkStart, walkEnd, walked), Maths.Lerp(51, 25, stopped), t, fatherOpen, 1 - stopped, stopped, -1);
        var before = father.root.Position + father.root.Forward * 0.795f;
        box.Place(before with { Y = father.Bone(Bone.UpperChest)!.Position.Y - 0.51f }, father.root.Rotation);
        Grip(left: true);
        Grip(left: false);

        if (t < RequestStart) Frame(arrival, followEntrance ? walked : t / RequestStart, Vector3.Zero);
        else ShowRequest(Maths.Unlerp(RequestStart, Reveal, t), sonOpen);
    }

    /// <summary>Lays a hand on its side of the box, the elbow out and down, the fingers along it.</summary>
    private void Grip(bool left)
    {
        var outwards = left ? -box.Right : box.Right;
        var arm = father.Arm(left);
        var target = box.Position + outwards * 0.53f + Vector3.Up * 0.075f - box.Forward * 0.11f;
        arm.Reach(target, arm.Upper.Position + outwards * 0.65f - Vector3.Up, 1);
        if (father.Bone(left ? Bone.LeftMiddle1 : Bone.RightMiddle1) is { } finger) Point(arm.End, finger, box.Forward - outwards * 0.14f, 1);
    }

    private void ShowRequest(float share, float open)
    {
        son.Pose(sonListens, -88, ListeningAt, open, 0, 0, solo: 2);
        var head = son.Bone(Bone.Head)!;
        var nod = 3 * MathF.Sin(4 * MathF.PI * share) * MathF.Sin(MathF.PI * share);
        head.Rotation = Rotation.About(son.root.Right, nod - 10) * head.Rotation;
        Frame(starRequest, share, head.Position, son.root.Rotation);
    }

    private void ShowFamily(float seconds, float fatherOpen)
    {
        father.Pose(fatherDances, 47, seconds * dadRate, fatherOpen, 0, 0, -1);
        var flown = jumps ? Maths.Unlerp(JumpFrom, JumpFrom + AirSeconds, Maths.Wrap(seconds, JumpEvery)) : 0;
        son.Pose(sonJumps + Vector3.Up * 4 * JumpHeight * flown * (1 - flown), -26, seconds * joyRate, CheerOpening, 0, 0, solo: 0);

        var upwards = Vector3.Up + son.root.Forward * 0.18f;
        var raised = MathF.Sin(MathF.PI * flown);
        Point(son.Bone(Bone.LeftUpperArm)!, son.Bone(Bone.LeftLowerArm)!, upwards - son.root.Right * 0.63f, raised);
        Point(son.Bone(Bone.RightUpperArm)!, son.Bone(Bone.RightLowerArm)!, upwards + son.root.Right * 0.63f, raised);
        FrameFamily(seconds);
    }

    /// <summary>The camera rests on the star, then draws back until it sees the two.</summary>
    private void FrameFamily(float seconds)
    {
        var arrives = starHold + MathF.Max(pullback, 0.1f);
        Frame(family, Maths.Unlerp(arrives, Party - Reveal, seconds), Vector3.Zero);
        if (roomTree == null || seconds >= arrives) return;

        var back = Maths.Smooth(Maths.Unlerp(starHold, arrives, seconds));
        var star = roomTree.Bounds.Center + Vector3.Up * StarAbove * roomTree.Bounds.Size.Y;
        var eye = View.Object;
        eye.Place(Vector3.Lerp(star + starEye, eye.Position, back), Quaternion.Slerp(Rotation.Look(-starEye), eye.Rotation, back));
        View.FieldOfView = Maths.Lerp(Shot.Widened(View, starFov), View.FieldOfView, back);
    }

    /// <summary>Turns a joint so that the next one lies that way from it.</summary>
    private static void Point(SceneObject joint, SceneObject next, Vector3 way, float weight) =>
        joint.Rotation = Quaternion.Slerp(joint.Rotation, Rotation.Between(next.Position - joint.Position, way) * joint.Rotation, weight);
}
