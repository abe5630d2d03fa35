namespace Zumel.Leisure;

/// <summary>Some points of one skinned mesh, posed by hand: enough of them to tell what his body touches.</summary>
internal sealed class BurnSupportSkin
{
    private const int LeastSamples = 1800;
    private const float BodyShare = 0.45f;          // of a point's weight, on the bones of trunk and head

    private static readonly Bone[] core = [Bone.Hips, Bone.Spine, Bone.Chest, Bone.UpperChest, Bone.Neck, Bone.Head];

    private readonly Mesh mesh;
    private readonly SceneObject[] bones;
    private readonly Matrix4x4[] world;
    private readonly Vector3[] posed;
    private readonly int stride;

    /// <summary>For each point of <see cref="Pose"/>: it belongs to trunk or head, not to a limb.</summary>
    public readonly bool[] body;

    private BurnSupportSkin(SkinnedVisual skin)
    {
        mesh = skin.Mesh!;
        bones = [.. skin.Bones];
        world = new Matrix4x4[bones.Length];
        stride = Math.Max(1, mesh.Points.Length / LeastSamples);
        posed = new Vector3[(mesh.Points.Length + stride - 1) / stride];

        var trunk = Array.ConvertAll(core, bone => skin.Skeleton?.Find(bone));
        var onCore = Array.ConvertAll(bones, bone => trunk.Contains(bone) ? 1f : 0);
        body = new bool[posed.Length];
        for (var i = 0; i < body.Length; i++)
        {
            var (a, b, c, d, weights) = mesh.Skin[i * stride];
            body[i] = Vector4.Dot(weights, new(onCore[a], onCore[b], onCore[c], onCore[d])) > BodyShare;
        }
    }

    /// <summary>One for each mesh that the figure shows.</summary>
    public static BurnSupportSkin[] Of(Motion figure) =>
    [
        .. from skin in figure.AllBelow<SkinnedVisual>()
           where skin.Mesh is { } mesh && mesh.Skin.Length == mesh.Points.Length && skin.Bones.Count > 0
           select new BurnSupportSkin(skin),
    ];

    /// <summary>Where the points are now, in the world.</summary>
    public ReadOnlySpan<Vector3> Pose()
    {
        for (var i = 0; i < bones.Length; i++) world[i] = mesh.BindPoses[i] * bones[i].ToWorld;
        for (var i = 0; i < posed.Length; i++)
        {
            var point = mesh.Points[i * stride];
            var (a, b, c, d, weights) = mesh.Skin[i * stride];
            posed[i] = Moved(point, a, weights.X) + Moved(point, b, weights.Y) + Moved(point, c, weights.Z) + Moved(point, d, weights.W);
        }
        return posed;
    }

    private Vector3 Moved(Vector3 point, int bone, float weight) => weight > 0 ? Vector3.Transform(point, world[bone]) * weight : default;
}
