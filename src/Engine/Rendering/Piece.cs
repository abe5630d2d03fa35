using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>A few hundred triangles of a large mesh that lie together and face alike: what looks away or is hidden is left out.</summary>
internal record struct Piece(Run Run, Bounds Bounds, Vector3 Facing, float Spread)
{
    public const int FewTriangles = 3000;       // meshes with less stay whole
    private const int Most = 200, Few = 30;
    private const float Wide = 5;               // metres: what is wide is seldom hidden

    /// <summary>Sorts the triangles into pieces. First: where they will lie.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // much work, but only while loading
    public static Piece[] Sort(Span<int> corners, int first, Corner[] all)
    {
        var triangles = new (int A, int B, int C, Vector3 Middle, Vector3 Normal)[corners.Length / 3];
        var (sides, order) = (new int[triangles.Length], new int[triangles.Length]);
        for (var i = 0; i < triangles.Length; i++)
        {
            var (a, b, c) = (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]);
            var normal = Vector3.Cross(all[b].Point - all[a].Point, all[c].Point - all[a].Point).Normalized;
            triangles[i] = (a, b, c, (all[a].Point + all[b].Point + all[c].Point) / 3, normal);
            (sides[i], order[i]) = (Side(normal), i);
        }
        Array.Sort(sides, order);

        var (pieces, keys) = (new List<Piece>(), new float[triangles.Length]);
        for (int from = 0, to; from < triangles.Length; from = to)
        {
            for (to = from + 1; to < triangles.Length && sides[to] == sides[from];) to++;
            Split(from, to);
        }
        for (var i = 0; i < order.Length; i++) (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2], _, _) = triangles[order[i]];
        return [.. pieces];

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Split(int from, int to)
        {
            var part = order.AsSpan(from, to - from);
            var (min, max, sum) = (triangles[part[0]].Middle, triangles[part[0]].Middle, Vector3.Zero);
            foreach (var i in part)
            {
                ref readonly var triangle = ref triangles[i];
                var (a, b, c) = (all[triangle.A].Point, all[triangle.B].Point, all[triangle.C].Point);
                min = Vector3.MinNative(Vector3.MinNative(min, a), Vector3.MinNative(b, c));
                max = Vector3.MaxNative(Vector3.MaxNative(max, a), Vector3.MaxNative(b, c));
                sum += triangle.Normal;
            }
            var size = max - min;
            if (part.Length > Most || part.Length > Few && size.Length() > Wide)
            {
                var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
                var places = keys.AsSpan(from, part.Length);
                for (var i = 0; i < part.Length; i++) places[i] = triangles[part[i]].Middle[axis];
                places.Sort(part);
                Split(from, (from + to) / 2);
                Split((from + to) / 2, to);
                return;
            }
            var (facing, spread) = (sum.Normalized, 1f);
            foreach (var i in part) if (triangles[i].Normal != default) spread = MathF.Min(spread, Vector3.Dot(facing, triangles[i].Normal));
            pieces.Add(new(new(first + from * 3, part.Length * 3), new((min + max) / 2, size), facing, spread));
        }
    }

    /// <summary>The side of a cube it faces, and which ninth of that side.</summary>
    private static int Side(Vector3 n)
    {
        var size = Vector3.Abs(n);
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var (u, v) = (n[(axis + 1) % 3] / size[axis], n[(axis + 2) % 3] / size[axis]);
        return (axis * 2 + (n[axis] > 0 ? 0 : 1)) * 9 + Third(u) * 3 + Third(v);
    }

    private static int Third(float share) => share < -0.3f ? 0 : share > 0.3f ? 2 : 1;

    /// <summary>All its triangles show an eye their backs. In the space of the mesh.</summary>
    public readonly bool LooksAwayFrom(Vector3 eye)
    {
        if (Spread <= 0.05f) return false;
        var (towards, half) = (eye - Bounds.Center, Bounds.Size / 2);
        var length = towards.Length();
        var cosine = Vector3.Dot(Facing, towards) / MathF.Max(length, 1e-4f);
        if (cosine >= Spread) return false;
        var (sine, wide) = (MathF.Sqrt(MathF.Max(0, 1 - cosine * cosine)), MathF.Sqrt(1 - Spread * Spread));
        return length * (cosine * Spread + sine * wide) < -(Vector3.Dot(Vector3.Abs(Facing), half) + wide * half.Length());
    }
}
