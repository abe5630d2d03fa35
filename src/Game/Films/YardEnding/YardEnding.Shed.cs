using static System.MathF;

namespace Zumel.Cutscenes;

// The father kneels in the shed, his wrists tied and his mouth taped, and has much to say about it.
public partial class YardEnding
{
    private const float KneelingYaw = 87;
    private const float KneeHeight = 0.16f;     // m from the floor to the joint
    private const int RopeLoops = 4;

    private static readonly (int Side, Bone Thigh, Bone Shin, Bone Foot, Bone Toes)[] legs =
    [
        (-1, Bone.LeftUpperLeg, Bone.LeftLowerLeg, Bone.LeftFoot, Bone.LeftToes),
        (1, Bone.RightUpperLeg, Bone.RightLowerLeg, Bone.RightFoot, Bone.RightToes),
    ];

    public Vector3 shedPoint = new(-38.3f, 0.24f, -24.85f);
    public Vector3 tapeCenter = new(0, 0.009f, 0.228f);     // m from the joint of his head
    public Vector3 ropeScale = Vector3.One;                 // fits it to his cuffs
    public Vector3 tapeScale = Vector3.One;                 // and to his face
    public Material cord = null!;
    public Material tape = null!;

    private SceneObject bonds = null!;
    private SceneObject tapeRoot = null!;
    private Quaternion? headLocal;              // how the tape is turned against his head

    private void MakeProps()
    {
        bonds = new("Верёвка на рукавах", Object) { LocalScale = ropeScale };
        tapeRoot = new("Лента", Object) { LocalScale = tapeScale };
        foreach (var loop in Enumerable.Range(0, RopeLoops)) Surface(bonds, cord, 56, 9, (u, v) => RopeLoop(loop, Tau * u, Tau * v));
        Surface(bonds, cord, 32, 8, (u, v) => RopeBand(Tau * u, Tau * v));
        Surface(tapeRoot, tape, 24, 4, TapeStrip);
    }

    /// <summary>A twisted rope round both wrists. One angle runs along it, the other round it.</summary>
    private static Vector3 RopeLoop(int loop, float along, float round)
    {
        var thickness = 0.022f + 0.002f * Sin(21 * along + 2 * round);
        var outward = thickness * Cos(round);
        var forward = thickness * Sin(round) + (loop - 1.5f) * 0.038f + 0.014f * Cos(along + loop);
        return new(Cos(along) * (0.208f + outward), Sin(along) * (0.111f + outward), forward);
    }

    private static Vector3 RopeBand(float along, float round) =>
        new(0.024f * Sin(round), Cos(along) * (0.151f + 0.021f * Cos(round)), Sin(along) * (0.101f + 0.021f * Cos(round)));

    /// <summary>Bent round the cheeks, with a bulge over the lips and a few creases.</summary>
    private static Vector3 TapeStrip(float u, float v)
    {
        var x = (u - 0.5f) * 0.365f;
        var forward = 0.073f + 0.014f * Exp(-230 * x * x) - 4.6f * x * x + 0.004f * Sin(30 * u + v);
        return new(x, (v - 0.5f) * 0.119f + 0.012f * Sin(4 * u), forward);
    }

    /// <summary>A grid of w by h cells; the two arguments of its shape run from 0 to 1.</summary>
    private static void Surface(SceneObject parent, Material material, int w, int h, Func<float, float, Vector3> point)
    {
        List<Vector3> points = [];
        List<Vector2> uv = [];
        List<int> faces = [];
        for (var row = 0; row <= h; row++)
            for (var column = 0; column <= w; column++)
            {
                var n = points.Count;
                points.Add(point((float)column / w, (float)row / h));
                uv.Add(new(4f * column / w, (float)row / h));
                if (row < h && column < w) faces.AddRange([n, n + 1, n + w + 1, n + w + 1, n + 1, n + w + 2]);
            }
        new SceneObject("Деталь", parent).Add(new MeshVisual { Mesh = Mesh.Fleeting(parent.Name, points, uv, faces), Materials = [material] });
    }

    /// <summary>The louder he mumbles, the more he rocks.</summary>
    private void Kneel(float t, float open)
    {
        dad.Pose(shedPoint, KneelingYaw, 0.56f * t, 0, 0, 0, -1);
        Angry(dad);
        var rocking = Sin(6.5f * t) * (0.26f + 0.01f * open);
        BendKnees();

        var spine = dad.Bone(Bone.Spine)!;
        var head = dad.Bone(Bone.Head)!;
        spine.Rotation = Rotation.About(dad.root.Right, 4 * rocking + 8) * spine.Rotation;
        var shake = Rotation.About(Vector3.Up, 8 * Sin(3 * t) + 12 * rocking);
        head.Rotation = Rotation.About(dad.root.Right, 5 * Sin(4 * t) - 7) * shake * head.Rotation;

        var wrists = TieHand(left: true, rocking) + TieHand(left: false, rocking);
        bonds.Place(wrists / 2 - dad.root.Forward * 0.034f, dad.root.Rotation);

        headLocal ??= Quaternion.Inverse(head.Rotation) * dad.root.Rotation;
        var turn = head.Rotation * headLocal.Value;
        tapeRoot.Place(head.Position + turn * (tapeCenter + new Vector3(0, -0.025f, -0.032f)), turn);
    }

    private void BendKnees()
    {
        var lowest = float.MaxValue;
        foreach (var (side, thigh, shin, foot, toes) in legs)
        {
            Point(thigh, shin, new(0.1f * side, -1, 0.52f));
            Point(shin, foot, new(0, 0.14f, -1));
            Point(foot, toes, new(0, -0.25f, -1));
            lowest = Min(lowest, dad.Bone(shin)!.Position.Y);
        }
        dad.root.Position += Vector3.Up * (shedPoint.Y + KneeHeight - lowest);
    }

    /// <summary>Brings a hand before his belly, and says where its wrist is.</summary>
    private Vector3 TieHand(bool left, float rocking)
    {
        var side = left ? -1 : 1;
        var hand = left ? Bone.LeftHand : Bone.RightHand;
        var goal = dad.Bone(Bone.Hips)!.Position + dad.root.Rotation * new Vector3(0.105f * side, 0.3f + 0.044f * rocking, 0.63f);
        Reach(dad, left, goal, dad.root.Right * side - Vector3.Up * 0.8f, 1);
        Point(hand, left ? Bone.LeftMiddle1 : Bone.RightMiddle1, new(0.11f * side, -0.36f, 1));
        return dad.Bone(hand)!.Position;
    }

    /// <summary>Turns a bone so that the next one lies in a direction, given along the father's own axes.</summary>
    private void Point(Bone bone, Bone next, Vector3 direction)
    {
        if (dad.Bone(bone) is not { } joint || dad.Bone(next) is not { } tip) return;
        joint.Rotation = Rotation.Between(tip.Position - joint.Position, dad.root.Rotation * direction) * joint.Rotation;
    }
}
