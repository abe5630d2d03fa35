namespace Zumel.Engine;

/// <summary>A few hundred triangles of a large mesh that lie together and face alike: what looks away or is hidden is left out.</summary>
internal record struct Piece(Run Run, Bounds Bounds, Vector3 Facing, float Spread)
{
    public const int FewTriangles = 3000;       // meshes with less stay whole
    private const int Most = 200, Few = 30;
    private const float Wide = 5;               // metres: what is wide is seldom hidden

    /// <summary>Sorts the triangles into pieces. First: where they will lie.</summary>
    public static Piece[] Sort(Span<int> corners, int first, Func<int, Vector3> at)
    {
        var triangles = new (int A, int B, int C, Vector3 Middle, Vector3 Normal)[corners.Length / 3];
        for (var i = 0; i < triangles.Length; i++)
        {
            var (a, b, c) = (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]);
            triangles[i] = (a, b, c, (at(a) + at(b) + at(c)) / 3, Vector3.Cross(at(b) - at(a), at(c) - at(a)).Normalized);
        }
        var sides = Array.ConvertAll(triangles, static t => Side(t.Normal));
        Array.Sort(sides, triangles);

        var (pieces, keys) = (new List<Piece>(), new float[triangles.Length]);
        for (int from = 0, to; from < triangles.Length; from = to)
        {
            for (to = from + 1; to < triangles.Length && sides[to] == sides[from];) to++;
            Split(from, to);
        }
        for (var i = 0; i < triangles.Length; i++) (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]) = (triangles[i].A, triangles[i].B, triangles[i].C);
        return [.. pieces];

        void Split(int from, int to)
        {
            var part = triangles.AsSpan(from, to - from);
            var (bounds, sum) = (new Bounds(part[0].Middle, default), Vector3.Zero);
            foreach (var triangle in part)
            {
                bounds.Include(at(triangle.A));
                bounds.Include(at(triangle.B));
                bounds.Include(at(triangle.C));
                sum += triangle.Normal;
            }
            if (part.Length > Most || part.Length > Few && bounds.Size.Length() > Wide)
            {
                var size = bounds.Size;
                var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
                var places = keys.AsSpan(from, part.Length);
                for (var i = 0; i < part.Length; i++) places[i] = part[i].Middle[axis];
                places.Sort(part);
                Split(from, (from + to) / 2);
                Split((from + to) / 2, to);
                return;
            }
            var (facing, spread) = (sum.Normalized, 1f);
            foreach (var triangle in part) if (triangle.Normal != default) spread = MathF.Min(spread, Vector3.Dot(facing, triangle.Normal));
            pieces.Add(new(new(first + from * 3, part.Length * 3), bounds, facing, spread));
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
