using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>
/// Coarser versions of a mesh for the distance: all corners within a cell of space become one, and triangles that shrink to
/// nothing fall out. What moves by less than a pixel is not seen to move. Each level is made from the one before.
/// </summary>
internal sealed class Coarsening
{
    private const float FirstCell = 0.02f;      // metres; each further one doubles
    private const int MostLevels = 7, FewTriangles = 60;
    private const float WorthIt = 0.88f;        // share of the triangles before

    private record struct Cell(int X, int Y, int Z, Vector3 Sum, int Count);

    /// <summary>Corners of one cell that face alike. Those that face elsewhere keep their light, but share the place.</summary>
    private record struct Heap(int Cell, int Facing, Vector3 Normals, Vector4 Colors, Vector2 Uv, int Count, int First);

    private readonly Dictionary<long, int> known = [];
    private List<Cell> cells = [], formerCells = [];
    private List<Heap> heaps = [], formerHeaps = [];

    public readonly List<Corner> Corners = [];
    public readonly List<int> Triangles = [];
    public readonly List<(float Cell, Run[] Runs)> Levels = [];

    /// <summary>Appends to what the mesh has itself: its corners and triangles come first.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]      // much work, but only while loading
    public Coarsening(Mesh mesh)
    {
        var before = mesh.Faces.Sum(f => f.Length / 3);
        if (before <= FewTriangles) return;
        var triangles = before * 3;
        var faces = Array.ConvertAll(mesh.Faces, f => f.ToArray());
        Begin(mesh);
        for (var level = 0; level < MostLevels && before > FewTriangles; level++)
        {
            var map = Merge();
            for (var part = 0; part < faces.Length; part++) faces[part] = Shrink(faces[part], map);
            var left = faces.Sum(f => f.Length / 3);
            if (left > before * WorthIt) continue;
            before = left;

            var (runs, first) = (new Run[faces.Length], mesh.Points.Length + Corners.Count);
            for (var part = 0; part < runs.Length; part++)
            {
                runs[part] = new(triangles + Triangles.Count, faces[part].Length);
                foreach (var corner in faces[part]) Triangles.Add(first + corner);
            }
            foreach (ref readonly var heap in CollectionsMarshal.AsSpan(heaps)) Corners.Add(Meet(heap, cells[heap.Cell], mesh));
            Levels.Add((FirstCell * (1 << level), runs));
        }
    }

    /// <summary>Every corner is a heap of its own, in cells of half the first size.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Begin(Mesh mesh)
    {
        for (var i = 0; i < mesh.Points.Length; i++)
        {
            var (point, normal) = (mesh.Points[i], i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY);
            var at = point / (FirstCell / 2);
            cells.Add(new((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z), point, 1));
            var facing = (normal.X > 0 ? 1 : 0) | (normal.Y > 0 ? 2 : 0) | (normal.Z > 0 ? 4 : 0);
            var color = i < mesh.Colors.Length ? mesh.Colors[i] : Color.White;
            heaps.Add(new(i, facing, normal, new(color.R, color.G, color.B, color.A), i < mesh.Uv.Length ? mesh.Uv[i] : default, 1, i));
        }
    }

    /// <summary>Eight cells become one of twice the size. Answers into which heap each one went.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int[] Merge()
    {
        (cells, formerCells, heaps, formerHeaps) = (formerCells, cells, formerHeaps, heaps);
        known.Clear();
        cells.Clear();
        heaps.Clear();
        var into = new int[formerCells.Count];
        for (var i = 0; i < into.Length; i++)
        {
            var former = formerCells[i];
            var (x, y, z) = (former.X >> 1, former.Y >> 1, former.Z >> 1);
            const int mask = (1 << 21) - 1;                     // 20 km each way
            ref var at = ref CollectionsMarshal.GetValueRefOrAddDefault(known, (long)(x & mask) << 42 | (long)(y & mask) << 21 | (long)(z & mask), out var isKnown);
            if (!isKnown) { at = cells.Count; cells.Add(new(x, y, z, default, 0)); }
            ref var cell = ref CollectionsMarshal.AsSpan(cells)[at];
            cell.Sum += former.Sum;
            cell.Count += former.Count;
            into[i] = at;
        }

        var (map, ends) = (new int[formerHeaps.Count], new int[cells.Count * 8]);       // by cell and facing: its heap, counted from 1
        for (var i = 0; i < map.Length; i++)
        {
            var former = formerHeaps[i];
            var cell = into[former.Cell];
            ref var end = ref ends[cell * 8 + former.Facing];
            if (end == 0)
            {
                heaps.Add(former with { Cell = cell });
                end = heaps.Count;
            }
            else
            {
                ref var heap = ref CollectionsMarshal.AsSpan(heaps)[end - 1];
                heap.Normals += former.Normals;
                heap.Colors += former.Colors;
                heap.Uv += former.Uv;
                heap.Count += former.Count;
            }
            map[i] = end - 1;
        }
        return map;
    }

    /// <summary>What is left of the triangles when their corners have moved together.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int[] Shrink(int[] faces, int[] map)
    {
        var left = 0;
        for (var i = 0; i + 2 < faces.Length; i += 3)
        {
            var (a, b, c) = (map[faces[i]], map[faces[i + 1]], map[faces[i + 2]]);
            var (cellA, cellB, cellC) = (heaps[a].Cell, heaps[b].Cell, heaps[c].Cell);
            if (cellA == cellB || cellB == cellC || cellC == cellA) continue;
            (faces[left], faces[left + 1], faces[left + 2]) = (a, b, c);
            left += 3;
        }
        return faces[..left];
    }

    private static Corner Meet(in Heap heap, in Cell cell, Mesh mesh)
    {
        var color = heap.Colors / heap.Count;
        var normal = heap.Normals.LengthSquared() > 1e-6f ? Vector3.Normalize(heap.Normals) : Vector3.UnitY;
        var corner = new Corner(cell.Sum / cell.Count, normal, new(color.X, color.Y, color.Z, color.W), heap.Uv / heap.Count);
        if (heap.First < mesh.Skin.Length) corner.Follow(mesh.Skin[heap.First]);
        return corner;
    }
}
