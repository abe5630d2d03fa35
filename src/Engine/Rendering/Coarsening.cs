using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>
/// Coarser versions of a mesh for the distance: all corners within a cell of space become one, and triangles that shrink to
/// nothing fall out. What moves by less than a pixel is not seen to move.
/// </summary>
internal sealed class Coarsening
{
    private const float FirstCell = 0.02f;      // metres; each further one doubles
    private const int MostLevels = 7, FewTriangles = 60;
    private const float WorthIt = 0.88f;        // share of the triangles before

    private record struct Heap(Vector3 Normals, Vector4 Colors, Vector2 Uv, int Count, int First);

    private readonly Dictionary<(int, int, int), int> cells = [];
    private readonly Dictionary<(int Cell, int Facing), int> ends = [];
    private readonly List<(Vector3 Sum, int Count)> middles = [];
    private readonly List<Heap> heaps = [];
    private readonly List<int> heapCells = [];

    public readonly List<Corner> Corners = [];
    public readonly List<int> Triangles = [];
    public readonly List<(float Cell, Run[] Runs)> Levels = [];

    /// <summary>Appends to what the mesh has itself: its corners and triangles come first.</summary>
    public Coarsening(Mesh mesh)
    {
        var before = mesh.Faces.Sum(f => f.Length / 3);
        var corners = mesh.Points.Length;
        var triangles = before * 3;
        for (var level = 0; level < MostLevels && before > FewTriangles; level++)
        {
            var cell = FirstCell * (1 << level);
            var map = Gather(mesh, cell, corners + Corners.Count);
            var (runs, begun) = (new Run[mesh.Faces.Length], Triangles.Count);
            for (var part = 0; part < runs.Length; part++)
            {
                var first = Triangles.Count;
                var faces = mesh.Faces[part];
                for (var i = 0; i + 2 < faces.Length; i += 3)
                {
                    var (a, b, c) = (map[faces[i]], map[faces[i + 1]], map[faces[i + 2]]);
                    var (cellA, cellB, cellC) = (CellOf(a), CellOf(b), CellOf(c));
                    if (cellA != cellB && cellB != cellC && cellC != cellA) Triangles.AddRange([a, b, c]);
                }
                runs[part] = new(triangles + first, Triangles.Count - first);
            }
            var left = (Triangles.Count - begun) / 3;
            if (left > before * WorthIt)
            {
                Triangles.RemoveRange(begun, Triangles.Count - begun);
                continue;
            }
            before = left;
            foreach (var (heap, place) in heaps.Zip(heapCells)) Corners.Add(Meet(heap, middles[place], mesh));
            Levels.Add((cell, runs));
        }
    }

    private int firstOfLevel;
    private int CellOf(int corner) => heapCells[corner - firstOfLevel];

    /// <summary>For each corner of the mesh the one that stands for it. Those that face elsewhere keep their light, but share the place.</summary>
    private int[] Gather(Mesh mesh, float size, int first)
    {
        firstOfLevel = first;
        cells.Clear();
        ends.Clear();
        middles.Clear();
        heaps.Clear();
        heapCells.Clear();
        var map = new int[mesh.Points.Length];
        for (var i = 0; i < map.Length; i++)
        {
            var (point, normal) = (mesh.Points[i], i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY);
            var at = point / size;
            ref var cell = ref CollectionsMarshal.GetValueRefOrAddDefault(cells, ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z)), out var isKnown);
            if (!isKnown) { cell = middles.Count; middles.Add(default); }
            var (sum, count) = middles[cell];
            middles[cell] = (sum + point, count + 1);

            var facing = (normal.X > 0 ? 1 : 0) | (normal.Y > 0 ? 2 : 0) | (normal.Z > 0 ? 4 : 0);
            ref var end = ref CollectionsMarshal.GetValueRefOrAddDefault(ends, (cell, facing), out isKnown);
            if (!isKnown) { end = heaps.Count; heaps.Add(new() { First = i }); heapCells.Add(cell); }
            ref var heap = ref CollectionsMarshal.AsSpan(heaps)[end];
            var color = i < mesh.Colors.Length ? mesh.Colors[i] : Color.White;
            heap.Normals += normal;
            heap.Colors += new Vector4(color.R, color.G, color.B, color.A);
            if (i < mesh.Uv.Length) heap.Uv += mesh.Uv[i];
            heap.Count++;
            map[i] = first + end;
        }
        return map;
    }

    private static Corner Meet(in Heap heap, (Vector3 Sum, int Count) place, Mesh mesh)
    {
        var color = heap.Colors / heap.Count;
        var normal = heap.Normals.LengthSquared() > 1e-6f ? Vector3.Normalize(heap.Normals) : Vector3.UnitY;
        var corner = new Corner(place.Sum / place.Count, normal, new(color.X, color.Y, color.Z, color.W), heap.Uv / heap.Count);
        if (heap.First < mesh.Skin.Length) corner.Follow(mesh.Skin[heap.First]);
        return corner;
    }
}
