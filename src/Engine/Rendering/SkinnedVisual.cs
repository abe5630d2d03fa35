namespace Zumel.Engine;

/// <summary>A mesh that follows bones. It finds them by name, so clothes can be swapped.</summary>
public class SkinnedVisual : Visual
{
    internal const int MostBones = 128;
    private const float FaceDetail = 0.015f;    // metres that may differ: from there on nobody sees a smile
    private const float FaceReach = 10;         // metres
    internal const float Flesh = 0.3f;           // metres round the bones of a figure of two metres

    [Copied] private Mesh? mesh;
    [Copied] private Skeleton? skeleton;
    private readonly List<SceneObject> bones = [];
    private bool isBound;
    private Face? face;

    public Mesh? Mesh { get => mesh; set { mesh = value; isBound = false; face = null; } }
    public Skeleton? Skeleton { get => skeleton; set { skeleton = value; isBound = false; } }
    [Copied] public Bounds LocalBounds { get; set; }

    /// <summary>How many bones a corner follows as it is drawn: 4, or only the 2 strongest.</summary>
    [Copied] public int BonesEach { get; set; } = 4;

    public Items<SceneObject> Bones
    {
        get { Bind(); return new(bones); }
    }

    internal int PosedIn = -1;                  // the frame
    internal int Posed;                         // the place among its figures

    public int MorphIndex(string name)
    {
        var morphs = mesh?.Morphs ?? [];
        for (var i = 0; i < morphs.Length; i++)
            if (morphs[i].Name == name) return i;
        return -1;
    }

    public float GetMorph(int index) => face?.Weights.ElementAtOrDefault(index) ?? 0;

    public void SetMorph(int index, float weight)
    {
        if (mesh == null || (uint)index >= mesh.Morphs.Length) return;
        (face ??= new(mesh)).Set(index, weight);
    }

    private void Bind()
    {
        if (isBound) return;
        isBound = true;
        bones.Clear();
        if (mesh == null || skeleton == null) return;
        foreach (var name in mesh.BoneNames) bones.Add(skeleton.Find(name) ?? skeleton.Object);
        if (bones.Count <= MostBones) return;
        Log.Error($"{mesh.Name} has {bones.Count} bones; {MostBones} are drawn.", this);
        bones.RemoveRange(MostBones, bones.Count - MostBones);
    }

    private protected override bool IsAlive => true;

    private protected override Bounds BoundsNow()
    {
        if (LocalBounds != default) return ToWorldBounds(LocalBounds);
        Bind();
        if (bones.Count == 0) return new(Object.Position, default);
        var found = new Bounds(bones[0].Position, default);
        for (var i = 1; i < bones.Count; i++) found.Include(bones[i].Position);
        var margin = new Vector3(Flesh * Math.Max(1, found.Size.Length() / 2));
        return new() { Min = found.Min - margin, Max = found.Max + margin };
    }

    /// <summary>Rows of the matrices from the mesh to the world, bone by bone.</summary>
    internal void WriteBones(Span<Vector4> rows)
    {
        Bind();
        for (var i = 0; i < bones.Count; i++)
        {
            var to = mesh!.BindPoses[i] * bones[i].ToWorld;
            rows[i * 3] = new(to.M11, to.M21, to.M31, to.M41);
            rows[i * 3 + 1] = new(to.M12, to.M22, to.M32, to.M42);
            rows[i * 3 + 2] = new(to.M13, to.M23, to.M33, to.M43);
        }
    }

    /// <summary>The mesh's points as posed now, in the world.</summary>
    public void Deform(Span<Vector3> points)
    {
        if (mesh == null) return;
        Bind();
        Span<Vector4> rows = stackalloc Vector4[bones.Count * 3];
        WriteBones(rows);
        var from = face?.Points ?? mesh.Points;
        for (var i = 0; i < Math.Min(points.Length, from.Length); i++)
        {
            var (a, b, c, d, weights) = mesh.Skin[i];
            var point = new Vector4(from[i], 1);
            var sum = Vector3.Zero;
            Add(rows, a, weights.X, point, ref sum);
            Add(rows, b, weights.Y, point, ref sum);
            Add(rows, c, weights.Z, point, ref sum);
            Add(rows, d, weights.W, point, ref sum);
            points[i] = sum;
        }
    }

    private static void Add(Span<Vector4> rows, int bone, float weight, Vector4 point, ref Vector3 sum)
    {
        if (weight > 0) sum += weight * new Vector3(Vector4.Dot(rows[bone * 3], point), Vector4.Dot(rows[bone * 3 + 1], point), Vector4.Dot(rows[bone * 3 + 2], point));
    }

    internal override void Show(DrawList list)
    {
        Bind();
        if (mesh == null || bones.Count == 0) return;
        Figures.Add(this);
        list.Add(this, ShowsFace(list) ? face!.Buffers() : MeshBuffers.Of(mesh), Materials, Ability.Skinned);
    }

    /// <summary>A face has no far versions. Who can do more than blink keeps his nearby, however small the picture is.</summary>
    private bool ShowsFace(DrawList list)
    {
        if (face == null || list.IsDepth) return false;
        var isLookedAt = face.Weights.Length > 1 && !list.IsCrowded && Vector3.Distance(Bounds.Closest(list.Eye), list.Eye) < FaceReach;
        return isLookedAt || list.DifferenceAt(this) < FaceDetail;
    }
}
