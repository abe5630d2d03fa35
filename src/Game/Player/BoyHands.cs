using Zumel.Inventory;

namespace Zumel;

/// <summary>The boy's own arms before his eyes: each mitten follows the grip of what he holds; an idle one sinks out of sight.</summary>
[Order(30)]
public class BoyHands : Component
{
    private const float Reach = 0.96f;          // of the arm's length: it is never quite straight
    private const float SinkSeconds = 0.22f, SinkDepth = 0.7f;
    private const float PalmLength = 0.105f, PalmDepth = 0.045f;        // m from the wrist to the middle of the palm, and into it

    public Skeleton skeleton = null!;
    public PlayerInventory inventory = null!;

    private readonly List<HandGrip> grips = [];
    private SceneObject? held;
    private Arm left = null!, right = null!;

    protected override void Created()
    {
        left = new(skeleton, isLeft: true);
        right = new(skeleton, isLeft: false);
    }

    protected override void LateFrame()
    {
        if (held != inventory.HeldVisual)
        {
            held = inventory.HeldVisual;
            grips.Clear();
            held?.AllBelow(inactiveToo: true, into: grips);
        }
        Follow(left);
        Follow(right);
    }

    private void Follow(Arm arm)
    {
        HandGrip? grip = null;
        if (held is { Alive: true, IsActive: true })
            foreach (var found in grips)
                if (found.Alive && found.isLeft == arm.IsLeft) grip = found;
        if (grip != null) arm.Take(grip);
        else arm.Sink();
    }

    private sealed class Arm
    {
        public readonly bool IsLeft;

        private readonly Skeleton skeleton;
        private readonly SceneObject upper, lower, hand;
        private readonly Vector3 shoulder;
        private readonly Quaternion palm;       // of a grip, in the space of the hand
        private readonly float upperLength, lowerLength;
        private readonly Bone firstFinger;
        private float curl = float.NaN;
        private Vector3 lastWrist;              // as the eye sees it, with the turn of the grip
        private Quaternion lastTurn;
        private float sunk = 0.99f;

        private SceneObject Eye => skeleton.Object.Parent!;

        public Arm(Skeleton skeleton, bool isLeft)
        {
            (this.skeleton, IsLeft) = (skeleton, isLeft);
            SceneObject Find(Bone ofLeft, Bone ofRight) => skeleton.Find(isLeft ? ofLeft : ofRight)!;
            upper = Find(Bone.LeftUpperArm, Bone.RightUpperArm);
            lower = Find(Bone.LeftLowerArm, Bone.RightLowerArm);
            hand = Find(Bone.LeftHand, Bone.RightHand);
            shoulder = upper.LocalPosition;
            (upperLength, lowerLength) = (lower.LocalPosition.Length(), hand.LocalPosition.Length());
            firstFinger = isLeft ? Bone.LeftThumb1 : Bone.RightThumb1;
            var (index, little) = (Find(Bone.LeftIndex1, Bone.RightIndex1), Find(Bone.LeftLittle1, Bone.RightLittle1));
            palm = Rotation.Look(index.LocalPosition + little.LocalPosition, index.LocalPosition - little.LocalPosition);
        }

        public void Take(HandGrip grip)
        {
            var marker = grip.Object;
            var aside = (IsLeft ? -1 : 1) * (PalmDepth + grip.radius);
            var wrist = marker.Position + marker.Rotation * new Vector3(aside, 0, -PalmLength);
            (lastWrist, lastTurn, sunk) = (Eye.PointToLocal(wrist), Quaternion.Inverse(Eye.Rotation) * marker.Rotation, 0);
            Put(wrist, marker.Rotation);
            if (curl == grip.curl) return;
            curl = grip.curl;
            for (var joint = 0; joint < 15; joint++) skeleton.CurlFinger(firstFinger + joint, joint < 3 ? (curl + 1) / 2 : curl);
        }

        public void Sink()
        {
            if (sunk >= 1) return;
            sunk = Maths.Towards(sunk, 1, Time.Delta / SinkSeconds);
            if (sunk < 1) Put(Eye.PointToWorld(lastWrist - Vector3.Up * (SinkDepth * sunk * sunk)), Eye.Rotation * lastTurn);
            else upper.LocalScale = new(0.0001f);
        }

        private void Put(Vector3 wrist, Quaternion turn)
        {
            upper.LocalScale = Vector3.One;

            // A shoulder that is too far away comes along: only the forearm is ever seen.
            upper.LocalPosition = shoulder;
            var way = wrist - upper.Position;
            var length = MathF.Min(way.Length(), Reach * (upperLength + lowerLength));
            way = way.Normalized;
            upper.Position = wrist - way * length;

            var along = (upperLength * upperLength - lowerLength * lowerLength + length * length) / (2 * length);
            var bend = MathF.Sqrt(MathF.Max(0, upperLength * upperLength - along * along));
            var down = (skeleton.Object.DirectionToWorld(new(IsLeft ? -0.6f : 0.6f, -1, 0)).Along(way)).Normalized;
            var elbow = upper.Position + way * along + down * bend;
            Point(upper, elbow - upper.Position, down);
            Point(lower, wrist - elbow, down);
            hand.Rotation = turn * Quaternion.Inverse(palm);
        }

        // Bones lie along their y axis.
        private static void Point(SceneObject bone, Vector3 along, Vector3 side) =>
            bone.Rotation = Rotation.Look(side.Along(along.Normalized), along);
    }
}
