namespace Zumel.Pranks;

/// <summary>
/// Brown splashes on his clothes and his face, larger and darker with each hit. A stain is a piece cut out of the mesh that he
/// wears, with its bones and its shapes, so it is drawn exactly where the cloth is.
/// </summary>
[Order(FrameOrder.Stains)]
public class PoopClothingStains : Component
{
    private const int MostHits = 5;
    private const int LeastPoints = 50;             // of a mesh that counts as a garment
    private const float Lift = 0.0007f;             // m above the cloth
    private const float Averted = 0.25f;            // cosine: a triangle that looks this far along the flight is on his other side
    private const float Alike = 0.25f;              // cosine: a triangle must look this far as the middle of its stain does
    private const float CutReach = 1.22f;           // times the radius
    private const float FaceAhead = 0.5f;           // m before his head, from where his face is looked for
    private const float AboveMoustache = 0.12f;     // m above the joint of his head
    private const float CheekAside = 0.08f;         // m

    // At no hit and at the last one.
    private static readonly (float Least, float Most) clothingRadius = (0.1f, 0.17f);      // m
    private static readonly (float Least, float Most) faceRadius = (0.045f, 0.08f);        // m
    private static readonly (float Least, float Most) opacity = (0.38f, 0.9f);
    private static readonly Vector3 brown = new(0.25f, 0.09f, 0.023f);                     // linear

    public SkinnedVisual template = null!;

    private readonly List<Patch> patches = [];

    public int Count => patches.Count;
    public int HitCount { get; private set; }
    public float Intensity => (float)HitCount / MostHits;

    /// <summary>One stain where it hit, as near as his clothes come to that, and one on a cheek. False when neither found a place.</summary>
    public bool Add(Motion? actor, Vector3 point, Vector3 incoming)
    {
        if (HitCount >= MostHits || actor.IfAlive?.Get<Skeleton>() is not { IsHuman: true } skeleton) return false;
        if (skeleton.Find(Bone.Hips)?.Position.Y is not { } hips || skeleton.Find(Bone.Neck)?.Position.Y is not { } neck) return false;
        if (skeleton.Find(Bone.Head)?.Position is not { } head) return false;

        var surfaces = actor!.AllBelow<SkinnedVisual>().FindAll(IsGarment).ConvertAll(skin => new Surface(skin));
        var grown = (HitCount + 1f) / MostHits;
        var ahead = Object.Forward.Flat.Normalized;
        var onTrunk = point with { Y = MathF.Max(hips - 0.12f, MathF.Min(point.Y, neck - 0.18f)) };
        var beforeFace = head + ahead * FaceAhead + Object.Right * (HitCount % 2 == 0 ? -CheekAside : CheekAside) + Vector3.Up * AboveMoustache;

        var before = Count;
        Place("clothing", surfaces, onTrunk, incoming.Normalized, (hips - 0.3f, neck - 0.12f), Between(clothingRadius, grown));
        Place("face", surfaces, beforeFace, -ahead, (neck - 0.03f, head.Y + 0.18f), Between(faceRadius, grown));
        if (Count == before) return false;

        HitCount++;
        template.Materials[0].Values.Set("_BaseColor", new Vector4(brown, Between(opacity, Intensity)));
        return true;
    }

    private static float Between((float Least, float Most) range, float share) => Maths.Lerp(range.Least, range.Most, share);

    private bool IsGarment(SkinnedVisual skin) => skin.Mesh is { Points.Length: >= LeastPoints } mesh
        && mesh.Skin.Length == mesh.Points.Length && skin.Bones.Count > 0 && !patches.Exists(patch => patch.Mark == skin);

    private void Place(string region, List<Surface> surfaces, Vector3 near, Vector3 direction, (float Low, float High) heights, float radius)
    {
        (Surface On, Vector3 Middle, Vector3 Normal)? found = null;
        var nearest = float.PositiveInfinity;
        foreach (var surface in surfaces)
            for (var i = 0; i < surface.TriangleCount; i++)
            {
                var triangle = surface.TriangleAt(i);
                if (triangle.Middle.Y < heights.Low || triangle.Middle.Y > heights.High) continue;
                if (Vector3.Dot(triangle.Normal, direction) > Averted) continue;
                var closest = triangle.Closest(near);
                if (Vector3.DistanceSquared(closest, near) >= nearest) continue;
                nearest = Vector3.DistanceSquared(closest, near);
                found = (surface, closest, triangle.Normal);
            }
        if (found is not var (on, middle, normal) || Cut(region, on, middle, normal, radius) is not { } mesh) return;

        var mark = template.Object.Clone(Object).Need<SkinnedVisual>();
        mark.Object.Name = $"Poop cloth mark {region} {Count}";
        mark.Mesh = mesh;
        mark.Skeleton = on.Skin.Skeleton;
        mark.Own.Set("_Seed", Count);
        mark.Object.IsEnabled = true;
        patches.Add(new(on.Skin, on.Skin.Mesh!, mark));
    }

    /// <summary>The triangles round the middle, on which the square of the splash is laid from straight above.</summary>
    private static Mesh? Cut(string region, Surface surface, Vector3 middle, Vector3 normal, float radius)
    {
        var level = Vector3.Cross(normal, Vector3.Up);
        var across = level.LengthSquared() < 0.1f ? Vector3.Right : level.Normalized;
        var up = Vector3.Cross(across, normal).Normalized;
        List<int> corners = [];
        for (var i = 0; i < surface.TriangleCount; i++)
        {
            var triangle = surface.TriangleAt(i);
            if (Vector3.Dot(triangle.Normal, normal) < Alike) continue;
            if (Vector3.Distance(triangle.Closest(middle), middle) <= CutReach * radius) corners.AddRange(surface.Corners.AsSpan(3 * i, 3));
        }
        if (corners.Count == 0) return null;

        var patch = surface.Skin.Mesh!.Overlay($"Surface-bound brown {region} splash", [.. corners], Lift);
        patch.Uv = [.. corners.Select(corner => surface.World[corner] - middle)
            .Select(away => new Vector2(Vector3.Dot(across, away), Vector3.Dot(up, away)) / (2 * radius) + new Vector2(0.5f))];
        return patch;
    }

    /// <summary>A stain comes and goes with its garment, and pulls the same faces.</summary>
    protected override void LateFrame()
    {
        foreach (var (skin, garment, mark) in patches)
        {
            mark.IsHidden = skin is not { Alive: true, IsActive: true, IsHidden: false } || skin.Mesh != garment;
            if (mark.IsHidden) continue;
            for (var shape = 0; shape < garment.Morphs.Length; shape++) mark.SetMorph(shape, skin.GetMorph(shape));
        }
    }

    private readonly record struct Patch(SkinnedVisual Skin, Mesh Garment, SkinnedVisual Mark);

    /// <summary>A garment as it is posed at the moment of the hit.</summary>
    private sealed class Surface
    {
        public Surface(SkinnedVisual skin)
        {
            Skin = skin;
            Corners = [.. skin.Mesh!.Faces.SelectMany(part => part)];
            World = new Vector3[skin.Mesh.Points.Length];
            skin.Deform(World);
        }

        public SkinnedVisual Skin { get; }
        public int[] Corners { get; }
        public Vector3[] World { get; }
        public int TriangleCount => Corners.Length / 3;

        public Triangle TriangleAt(int i) => new(World[Corners[3 * i]], World[Corners[3 * i + 1]], World[Corners[3 * i + 2]]);
    }
}
