using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>A few hundred triangles of a large mesh that lie together and face alike: what looks away or is hidden is left out.</summary>
internal record struct Piece(Run Run, Bounds Bounds, Vector3 Facing, float Spread)
{
    public const int FewTriangles = 3000;       // meshes with less stay whole
    private const int Most = 200;
    private const int Few = 30;
    private const float Wide = 5;               // metres: what is wide is seldom hidden

    private record struct Triangle(int A, int B, int C);

    /// <summary>Sorts the triangles into pieces, where they lie. First: their place among all of the mesh.</summary>
    public static Piece[] Sort(Span<int> order, int first, Corner[] corners)
    {
        var triangles = MemoryMarshal.Cast<int, Triangle>(order);
        var keys = new float[triangles.Length];
        var pieces = new List<Piece>();
        for (var i = 0; i < keys.Length; i++) keys[i] = Side(NormalOf(triangles[i], corners));
        keys.AsSpan().Sort(triangles);

        for (int from = 0, to; from < keys.Length; from = to)
        {
            for (to = from + 1; to < keys.Length && keys[to] == keys[from];) to++;
            Split(triangles[from..to], keys.AsSpan(from..to), first + from * 3, corners, pieces);
        }
        return [.. pieces];
    }

    /// <summary>Halves them across their longest side until each half is small enough.</summary>
    private static void Split(Span<Triangle> triangles, Span<float> keys, int first, Corner[] corners, List<Piece> into)
    {
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var corner in MemoryMarshal.Cast<Triangle, int>(triangles))
        {
            min = Vector3.MinNative(min, corners[corner].Point);
            max = Vector3.MaxNative(max, corners[corner].Point);
        }
        var size = max - min;

        if (triangles.Length > Most || triangles.Length > Few && size.Length() > Wide)
        {
            var along = size.X >= size.Y && size.X >= size.Z ? Vector3.UnitX : size.Y >= size.Z ? Vector3.UnitY : Vector3.UnitZ;
            for (var i = 0; i < keys.Length; i++)
                keys[i] = Vector3.Dot(along, corners[triangles[i].A].Point + corners[triangles[i].B].Point + corners[triangles[i].C].Point);
            var half = keys.Length / 2;
            Part(triangles, keys, half);
            Split(triangles[..half], keys[..half], first, corners, into);
            Split(triangles[half..], keys[half..], first + half * 3, corners, into);
            return;
        }

        var sum = Vector3.Zero;
        var spread = 1f;
        foreach (var triangle in triangles) sum += NormalOf(triangle, corners);
        var facing = sum.Normalized;
        foreach (var triangle in triangles)
            if (NormalOf(triangle, corners) is var normal && normal != default) spread = MathF.Min(spread, Vector3.Dot(facing, normal));
        into.Add(new(new(first, triangles.Length * 3), new() { Min = min, Max = max }, facing, spread));
    }

    /// <summary>Brings so many with the lowest keys to the front, in any order: far less work than sorting.</summary>
    private static void Part(Span<Triangle> triangles, Span<float> keys, int count)
    {
        for (var (low, high) = (0, keys.Length - 1); low < high;)
        {
            var pivot = keys[count];
            var left = low;
            var right = high;
            while (left <= right)
            {
                while (keys[left] < pivot) left++;
                while (keys[right] > pivot) right--;
                if (left > right) break;
                (keys[left], keys[right], triangles[left], triangles[right]) = (keys[right], keys[left], triangles[right], triangles[left]);
                left++;
                right--;
            }
            if (right < count) low = left;
            if (left > count) high = right;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector3 NormalOf(Triangle triangle, Corner[] corners) =>
        Vector3.Cross(corners[triangle.B].Point - corners[triangle.A].Point, corners[triangle.C].Point - corners[triangle.A].Point).Normalized;

    /// <summary>The side of a cube it faces, and which ninth of that side.</summary>
    private static int Side(Vector3 n)
    {
        var size = Vector3.Abs(n);
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var u = n[(axis + 1) % 3] / size[axis];
        var v = n[(axis + 2) % 3] / size[axis];
        return (axis * 2 + (n[axis] > 0 ? 0 : 1)) * 9 + Third(u) * 3 + Third(v);
    }

    private static int Third(float share) => share < -0.3f ? 0 : share > 0.3f ? 2 : 1;

    /// <summary>All its triangles show an eye their backs. In the space of the mesh.</summary>
    public readonly bool LooksAwayFrom(Vector3 eye)
    {
        if (Spread <= 0.05f) return false;
        var towards = eye - Bounds.Center;
        var half = Bounds.Size / 2;
        var length = towards.Length();
        var cosine = Vector3.Dot(Facing, towards) / MathF.Max(length, 1e-4f);
        if (cosine >= Spread) return false;
        var sine = MathF.Sqrt(MathF.Max(0, 1 - cosine * cosine));
        var wide = MathF.Sqrt(1 - Spread * Spread);
        return length * (cosine * Spread + sine * wide) < -(Vector3.Dot(Vector3.Abs(Facing), half) + wide * half.Length());
    }
}
