using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>Works out the light in a room from the colours baked into its surfaces: each of them shines on every cell.</summary>
internal sealed class RoomSurvey
{
    private const float PatchSize = 0.5f;       // metres: triangles within it shine as one
    private const float Nearest = 0.3f;         // metres: nothing is measured closer to a surface
    private const float Enclosed = 0.5f;        // least share of its sides that a room has
    private const float Bright = 2.4f;          // as the shader `baked` shows colours

    private record struct Patch(Vector3 Place, Vector3 Normal, Vector3 Color, float Size);

    private readonly Bounds area;
    private readonly List<(Matrix4x4 ToWorld, Mesh Mesh, int[] Faces)> surfaces = [];
    private readonly Dictionary<long, Patch> sums = [];         // weighted by size

    /// <summary>Notes what stands there now. The rest may be done on any thread.</summary>
    public RoomSurvey(Bounds area, ReadOnlySpan<Visual> visuals)
    {
        this.area = area;
        foreach (var visual in visuals)
        {
            if (visual is not MeshVisual { Mesh: { Colors.Length: > 0 } mesh } || !Overlap(visual.Bounds, area)) continue;
            for (var part = 0; part < Math.Min(mesh.Faces.Length, visual.Materials.Length); part++)
                if (visual.Materials[part].Shader.StartsWith("baked")) surfaces.Add((visual.Object.ToWorld, mesh, mesh.Faces[part]));
        }
    }

    private static bool Overlap(Bounds a, Bounds b) => Vector3.LessThanOrEqualAll(Vector3.Max(a.Min, b.Min), Vector3.Min(a.Max, b.Max));

    /// <summary>As <see cref="RoomLight.Ambient"/> holds it; empty when too little of the room is there.</summary>
    public Vector3[] Measure((int X, int Y, int Z) cells)
    {
        foreach (var (toWorld, mesh, faces) in surfaces) Collect(toWorld, mesh, faces);
        // Not by a query: that would leave its buffers in the shared pool, a set for every thread.
        var patches = new Patch[sums.Count];
        var count = 0;
        foreach (var p in sums.Values) patches[count++] = new(p.Place / p.Size, p.Normal.Normalized, p.Color / p.Size, p.Size);
        var size = area.Size;
        if (patches.Sum(p => p.Size) < Enclosed * 2 * (size.X * size.Y + size.Y * size.Z + size.Z * size.X)) return [];

        var ambient = new Vector3[cells.X * cells.Y * cells.Z * 6];
        var step = size / new Vector3(cells.X - 1, cells.Y - 1, cells.Z - 1);
        for (var i = 0; i < ambient.Length / 6; i++)
        {
            var cell = new Vector3(i % cells.X, i / cells.X % cells.Y, i / cells.X / cells.Y);
            var at = Vector3.Clamp(area.Min + cell * step, area.Min + new Vector3(Nearest), area.Max - new Vector3(Nearest));
            Gather(patches, at, ambient.AsSpan(i * 6, 6));
        }
        return ambient;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // much work, but only while loading
    private void Collect(in Matrix4x4 toWorld, Mesh mesh, int[] faces)
    {
        var points = mesh.Points;
        var colors = mesh.Colors;
        for (var i = 0; i + 2 < faces.Length; i += 3)
        {
            var a = Vector3.Transform(points[faces[i]], toWorld);
            var b = Vector3.Transform(points[faces[i + 1]], toWorld);
            var c = Vector3.Transform(points[faces[i + 2]], toWorld);
            var middle = (a + b + c) / 3;
            var cross = Vector3.Cross(b - a, c - a);
            var size = cross.Length() / 2;
            if (size < 1e-6f || Vector3.Distance(area.Closest(middle), middle) > RoomLight.Wall || Vector3.Dot(cross, area.Center - middle) < 0) continue;

            var normal = cross / (2 * size);
            ref var sum = ref CollectionsMarshal.GetValueRefOrAddDefault(sums, KeyOf(middle, normal), out _);
            sum.Place += middle * size;
            sum.Normal += normal * size;
            sum.Color += (LightOf(colors[faces[i]]) + LightOf(colors[faces[i + 1]]) + LightOf(colors[faces[i + 2]])) * (size / 3);
            sum.Size += size;
        }
    }

    private static Vector3 LightOf(Color color) => new(color.R, color.G, color.B);

    /// <summary>The same for triangles that lie together and face the same side.</summary>
    private long KeyOf(Vector3 place, Vector3 normal)
    {
        const long most = 1009;                 // patches along a room
        var cell = (place - area.Min) / PatchSize + Vector3.One;
        var side = MathF.Abs(normal.Y) > 0.7f ? (normal.Y > 0 ? 0 : 1)
            : MathF.Abs(normal.X) > MathF.Abs(normal.Z) ? (normal.X > 0 ? 2 : 3) : (normal.Z > 0 ? 4 : 5);
        return ((side * most + (int)cell.X) * most + (int)cell.Y) * most + (int)cell.Z;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // runs millions of times, but only while loading
    private static void Gather(Patch[] patches, Vector3 at, Span<Vector3> into)
    {
        var covered = 0f;
        foreach (ref readonly var patch in patches.AsSpan())
        {
            var away = patch.Place - at;
            var facing = -Vector3.Dot(patch.Normal, away);
            if (facing <= 0) continue;
            var near = 1 / float.MaxNative(Nearest, away.Length());
            var angle = facing * patch.Size * near * near * near;
            covered += angle;
            var light = patch.Color * (Bright / MathF.PI * angle * near);

            // Of two opposite sides one sees it.
            into[float.IsNegative(away.X) ? 1 : 0] += light * MathF.Abs(away.X);
            into[float.IsNegative(away.Y) ? 3 : 2] += light * MathF.Abs(away.Y);
            into[float.IsNegative(away.Z) ? 5 : 4] += light * MathF.Abs(away.Z);
        }
        if (covered == 0) return;
        foreach (ref var side in into) side *= 4 * MathF.PI / MathF.Max(covered, 4);     // a room is closed all round
    }
}
