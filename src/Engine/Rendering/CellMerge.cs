namespace Zumel.Engine;

/// <summary>
/// The far versions of a mesh that is made in code: all corners within a cell of space become one, and triangles that shrink to
/// nothing fall out. Sheets that lie on each other, like snow on the ground, stay apart this way; with <see cref="EdgeCollapse"/>
/// they would cut through each other. Each level is made from the one before. The outer edges stay where they are: between tiles of
/// snow that lie side by side the land would show.
/// </summary>
internal sealed class CellMerge
{
    private const float FirstCell = 0.02f;      // metres; each further one doubles
    private const int MostLevels = 7;
    private const int FewTriangles = 60;
    private const float WorthIt = 0.88f;        // share of the triangles before
    private const int Facings = 8;              // a normal's signs

    private record struct Cell(int X, int Y, int Z, Vector3 Sum, int Count, Vector3 Low, Vector3 High);

    /// <summary>Corners of one cell that face alike. Those that face elsewhere keep their light, but share the place.</summary>
    private record struct Heap(int Cell, int Facing, Vector3 Normals, Vector4 Colors, Vector2 Uv, int Count, int First);

    // Both only ever become fewer, and are merged where they lie.
    private readonly Cell[] cells;
    private readonly Heap[] heaps;
    private int cellCount;
    private int heapCount;

    private readonly Mesh mesh;
    private readonly Vector3 low;               // corners of the whole mesh
    private readonly Vector3 high;
    // where each went in the last merge
    private readonly int[] newCell;
    private readonly int[] newHeap;
    private readonly int[] table;               // finds a cell by its place, then a heap by its cell and facing; counted from 1

    public static List<DetailLevel> Of(Mesh mesh)
    {
        List<DetailLevel> levels = [];
        var before = mesh.Faces.Sum(part => part.Length / 3);
        if (before <= FewTriangles) return levels;

        var work = new CellMerge(mesh);
        var faces = Array.ConvertAll(mesh.Faces, part => new ArraySegment<int>([.. part]));
        for (var level = 0; level < MostLevels && before > FewTriangles; level++)
        {
            work.MergeCells();
            work.MergeHeaps();
            var left = 0;
            foreach (ref var part in faces.AsSpan()) left += (part = work.Shrink(part)).Count / 3;
            if (left > before * WorthIt) continue;
            levels.Add(work.Keep(FirstCell * (1 << level), faces));
            before = left;
        }
        return levels;
    }

    /// <summary>Every corner is a heap of its own, in cells of half the first size.</summary>
    private CellMerge(Mesh mesh)
    {
        var count = cellCount = heapCount = mesh.Points.Length;
        this.mesh = mesh;
        cells = new Cell[count];
        heaps = new Heap[count];
        newCell = new int[count];
        newHeap = new int[count];
        table = new int[count * Facings];
        low = new(float.PositiveInfinity);
        high = new(float.NegativeInfinity);
        for (var i = 0; i < count; i++)
        {
            var point = mesh.Points[i];
            low = Vector3.Min(low, point);
            high = Vector3.Max(high, point);
            var normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY;
            var at = point / (FirstCell / 2);
            cells[i] = new((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z), point, 1, point, point);
            var facing = (normal.X > 0 ? 1 : 0) | (normal.Y > 0 ? 2 : 0) | (normal.Z > 0 ? 4 : 0);
            var color = i < mesh.Colors.Length ? mesh.Colors[i] : Color.White;
            heaps[i] = new(i, facing, normal, new(color.R, color.G, color.B, color.A), i < mesh.Uv.Length ? mesh.Uv[i] : default, 1, i);
        }
    }

    /// <summary>Eight cells become one of twice the size.</summary>
    private void MergeCells()
    {
        var slots = table.AsSpan(0, (int)BitOperations.RoundUpToPowerOf2((uint)cellCount * 2));
        slots.Clear();
        var last = slots.Length - 1;
        var count = 0;
        for (var i = 0; i < cellCount; i++)
        {
            var former = cells[i];
            var x = former.X >> 1;
            var y = former.Y >> 1;
            var z = former.Z >> 1;
            var slot = (x * 73856093 ^ y * 19349663 ^ z * 83492791) & last;         // large primes scatter neighbours
            while (slots[slot] != 0 && cells[slots[slot] - 1] is var other && (other.X, other.Y, other.Z) != (x, y, z)) slot = (slot + 1) & last;
            if (slots[slot] == 0)
            {
                cells[count] = new(x, y, z, default, 0, former.Low, former.High);
                slots[slot] = ++count;
            }
            ref var cell = ref cells[newCell[i] = slots[slot] - 1];
            cell.Sum += former.Sum;
            cell.Count += former.Count;
            cell.Low = Vector3.Min(cell.Low, former.Low);
            cell.High = Vector3.Max(cell.High, former.High);
        }
        cellCount = count;
    }

    private void MergeHeaps()
    {
        Array.Clear(table, 0, cellCount * Facings);
        var count = 0;
        for (var i = 0; i < heapCount; i++)
        {
            var former = heaps[i];
            var cell = newCell[former.Cell];
            ref var slot = ref table[cell * Facings + former.Facing];
            if (slot == 0)
            {
                heaps[count] = new(cell, former.Facing, default, default, default, 0, former.First);
                slot = ++count;
            }
            ref var heap = ref heaps[newHeap[i] = slot - 1];
            heap.Normals += former.Normals;
            heap.Colors += former.Colors;
            heap.Uv += former.Uv;
            heap.Count += former.Count;
        }
        heapCount = count;
    }

    /// <summary>What is left of the triangles when their corners have moved together.</summary>
    private ArraySegment<int> Shrink(ArraySegment<int> part)
    {
        var faces = part.AsSpan();
        var count = 0;
        for (var i = 0; i + 2 < faces.Length; i += 3)
        {
            var a = newHeap[faces[i]];
            var b = newHeap[faces[i + 1]];
            var c = newHeap[faces[i + 2]];
            var cellA = heaps[a].Cell;
            var cellB = heaps[b].Cell;
            var cellC = heaps[c].Cell;
            if (cellA == cellB || cellB == cellC || cellC == cellA) continue;
            faces[count] = a;
            faces[count + 1] = b;
            faces[count + 2] = c;
            count += 3;
        }
        return part[..count];
    }

    /// <summary>Only the heaps that still carry a triangle become corners.</summary>
    private DetailLevel Keep(float size, ArraySegment<int>[] faces)
    {
        Array.Clear(table, 0, heapCount);
        var kept = new int[faces.Length][];
        var count = 0;
        for (var part = 0; part < faces.Length; part++)
        {
            kept[part] = new int[faces[part].Count];
            for (var i = 0; i < kept[part].Length; i++)
            {
                ref var number = ref table[faces[part][i]];
                if (number == 0) number = ++count;
                kept[part][i] = number - 1;
            }
        }
        var corners = new Corner[count];
        for (var i = 0; i < heapCount; i++)
            if (table[i] > 0) corners[table[i] - 1] = CornerOf(heaps[i]);
        return new(size, corners, kept);
    }

    private Vector3 PlaceOf(in Cell cell)
    {
        var place = cell.Sum / cell.Count;
        if (cell.Low.X == low.X) place.X = low.X;
        else if (cell.High.X == high.X) place.X = high.X;
        if (cell.Low.Z == low.Z) place.Z = low.Z;
        else if (cell.High.Z == high.Z) place.Z = high.Z;
        return place;
    }

    private Corner CornerOf(in Heap heap)
    {
        var color = heap.Colors / heap.Count;
        var normal = heap.Normals.LengthSquared() > 1e-6f ? Vector3.Normalize(heap.Normals) : Vector3.UnitY;
        var corner = new Corner(PlaceOf(cells[heap.Cell]), normal, new(color.X, color.Y, color.Z, color.W), heap.Uv / heap.Count);
        if (heap.First < mesh.Skin.Length) corner.Follow(mesh.Skin[heap.First]);
        return corner;
    }
}
