/*
 * Divides a map's free cells into rectangular fields and records the gates between touching ones.
 * Build orders the cells by their distance from a border, grows a field from each cell still free,
 * then finds the gates and drops groups of fields that are too small. The steps share map.FieldOf,
 * where a value from 0 up is an index into fields and a negative one means no field. Gates must
 * wait until all fields are grown, and islands until the gates are known.
 */
using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>Puts the free cells of a new map together into fields, the largest first, and finds the gates between them.</summary>
internal sealed class WalkFields(WalkMap map)
{
    public const int Free = -2;                 // not in a field yet
    /// <summary>
    /// Half of it must fit in a byte, since depths are stored as bytes.
    /// </summary>
    private const int Longest = 80;             // cells along a field's side
    private const int SmallestIsland = 2000;    // cells: a bed, the roof of a car or a shed is no ground to walk on

    private static readonly (int X, int Z)[] sides = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    private readonly List<WalkMap.Field> fields = [];
    private readonly List<WalkMap.Gate> gates = [];
    /// <summary>
    /// Long enough for any side, because GrowTo stops a field at Longest both ways.
    /// </summary>
    private readonly int[] beyond = new int[Longest];       // the cells that a field is about to take

    public void Build()
    {
        var (order, columns) = FromTheMiddleOut();
        // Cells that an earlier field has taken are no longer Free and are passed over.
        foreach (var cell in order)
            if (map.FieldOf[cell] == Free) Grow(new(columns[cell] % map.Across, columns[cell] / map.Across, cell));
        for (var i = 0; i < fields.Count; i++) FindGates(i);
        // DropIslands works on these arrays, not on the lists, so they are copied first.
        map.Fields = [.. fields];
        map.Gates = [.. gates];
        DropIslands();
    }

    /// <summary>All cells, those farthest from any border first; and the column of each.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // a million cells while a scene loads
    private (int[] Order, int[] Columns) FromTheMiddleOut()
    {
        const int deepest = Longest / 2;
        var columns = new int[map.Heights.Length];
        var depth = new byte[map.Heights.Length];
        // Forwards, so the neighbours at lower x and z already have their depth. Cells that aren't
        // free stay at 0, which makes a free cell beside them 1 deep.
        for (var column = 0; column < map.First.Length - 1; column++)
            for (var cell = map.First[column]; cell < map.First[column + 1]; cell++)
            {
                columns[cell] = column;
                if (map.FieldOf[cell] == Free) depth[cell] = (byte)Math.Min(deepest, DepthFrom(cell, column, -1, depth));
            }
        var counts = new int[deepest + 2];
        // Backwards for the other two neighbours; the smaller result stays. Depths of 0 and 1
        // can't shrink and are skipped.
        for (var cell = depth.Length - 1; cell >= 0; cell--)
        {
            if (depth[cell] > 1) depth[cell] = (byte)Math.Min(depth[cell], DepthFrom(cell, columns[cell], 1, depth));
            counts[deepest - depth[cell] + 1]++;
        }
        // A counting sort: after this sum, counts[k] is where the cells of depth 40 - k begin.
        // Depth 40 starts at 0 and depth 0 comes last.
        for (var i = 1; i < counts.Length; i++) counts[i] += counts[i - 1];
        var order = new int[depth.Length];
        // Cells of equal depth keep their order. Depths 1, 3, 2 give the order 1, 2, 0.
        for (var cell = 0; cell < order.Length; cell++) order[counts[deepest - depth[cell]]++] = cell;
        return (order, columns);
    }

    /// <summary>One more than the shallower of its two neighbours before it (-1) or behind it (1).</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private int DepthFrom(int cell, int column, int way, byte[] depth)
    {
        var (z, x) = Math.DivRem(column, map.Across);
        var aside = map.Next(new(x, z, cell), way, 0);
        var along = map.Next(new(x, z, cell), 0, way);
        // A change of area is a border like a missing neighbour, since a field holds one area
        // only.
        if (aside.IsNone || along.IsNone || map.Areas[aside.Cell] != map.Areas[cell] || map.Areas[along.Cell] != map.Areas[cell]) return 1;
        return 1 + Math.Min(depth[aside.Cell], depth[along.Cell]);
    }

    /// <summary>
    /// Starts with a single cell, its ends exclusive, and pushes the four sides out in turn, so the
    /// field spreads evenly rather than into a long strip.
    /// </summary>
    private void Grow(WalkMap.Spot from)
    {
        var id = fields.Count;
        var area = map.Areas[from.Cell];
        var field = new WalkMap.Field(from.X, from.Z, from.X + 1, from.Z + 1, area, 0, 0);
        map.FieldOf[from.Cell] = id;
        // One bit for each side that may still grow. A side that fails is out for good: its row
        // can only get longer, so what blocked it stays in the way.
        var open = 0b1111;
        for (var side = 0; open != 0; side = (side + 1) % 4)
            if ((open >> side & 1) != 0 && !GrowTo(side, id, area, ref field)) open &= ~(1 << side);
        fields.Add(field);
    }

    /// <summary>
    /// Takes a whole row or nothing: cells are marked only after all have passed, so a failure
    /// leaves map and field as they were.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool GrowTo(int side, int id, byte area, ref WalkMap.Field field)
    {
        var (toX, toZ) = sides[side];
        if ((toX != 0 ? field.EndX - field.X : field.EndZ - field.Z) >= Longest) return false;
        var former = WalkMap.Spot.None;
        var beyond = this.beyond.AsSpan(0, LengthOf(side, field));
        for (var i = 0; i < beyond.Length; i++)
        {
            var next = map.Next(Border(side, i, id, field), toX, toZ);
            if (next.IsNone || map.FieldOf[next.Cell] != Free || map.Areas[next.Cell] != area) return false;
            // The new cells must also be neighbours of one another. Where floors lie above each
            // other, each could be reached from the field and yet be on another level.
            if (i > 0 && map.Next(former, Math.Abs(toZ), Math.Abs(toX)) != next) return false;
            former = next;
            beyond[i] = next.Cell;
        }
        foreach (var cell in beyond) map.FieldOf[cell] = id;
        field = side switch
        {
            0 => field with { X = field.X - 1 },
            1 => field with { EndX = field.EndX + 1 },
            2 => field with { Z = field.Z - 1 },
            _ => field with { EndZ = field.EndZ + 1 },
        };
        return true;
    }

    /// <summary>
    /// Sides 0 and 1 run along z, 2 and 3 along x.
    /// </summary>
    private static int LengthOf(int side, in WalkMap.Field field) => side < 2 ? field.EndZ - field.Z : field.EndX - field.X;

    /// <summary>
    /// The field's cell at step i along a side. Its column may hold several floors, so the one
    /// marked with id is looked up; cells must be marked before the field is widened.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private WalkMap.Spot Border(int side, int i, int id, in WalkMap.Field field)
    {
        var (x, z) = side switch
        {
            0 => (field.X, field.Z + i),
            1 => (field.EndX - 1, field.Z + i),
            2 => (field.X + i, field.Z),
            _ => (field.X + i, field.EndZ - 1),
        };
        var column = z * map.Across + x;
        for (var cell = map.First[column]; cell < map.First[column + 1]; cell++)
            if (map.FieldOf[cell] == id) return new(x, z, cell);
        return WalkMap.Spot.None;
    }

    /// <summary>
    /// Joins neighbouring cells that lead to the same field into one gate. Neighbours 4, 4, none,
    /// 4, 7 along a side make three gates: to 4, to 4 again, and to 7.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void FindGates(int id)
    {
        var field = fields[id];
        var first = gates.Count;
        for (var side = 0; side < 4; side++)
        {
            var (toX, toZ) = sides[side];
            var to = -1;
            var start = Vector3.Zero;
            var end = Vector3.Zero;
            for (var i = 0; i < LengthOf(side, field); i++)
            {
                var spot = Border(side, i, id, field);
                var next = map.Next(spot, toX, toZ);
                var neighbour = next.IsNone ? -1 : Math.Max(-1, map.FieldOf[next.Cell]);
                // Closes the former run before start and end are overwritten with the new one.
                if (neighbour != to && to >= 0) gates.Add(new(to, start, end));
                if (neighbour >= 0)
                {
                    // Halfway between the two cells' middles; a gate one cell wide has the same
                    // start and end.
                    end = (map.Middle(spot) + map.Middle(next)) / 2;
                    if (neighbour != to) start = end;
                }
                to = neighbour;
            }
            if (to >= 0) gates.Add(new(to, start, end));
        }
        // One field's gates lie together in the list, so two indices are enough to find them.
        fields[id] = field with { FirstGate = first, EndGate = gates.Count };
    }

    /// <summary>
    /// Gathers the fields that can be reached through gates and drops the group if it has under
    /// 2000 cells.
    /// </summary>
    private void DropIslands()
    {
        var seen = new bool[fields.Count];
        var island = new List<int>();
        var isDropped = false;
        for (var first = 0; first < fields.Count; first++)
        {
            if (seen[first]) continue;
            seen[first] = true;
            island.Clear();
            island.Add(first);
            var cells = 0;
            // The list grows while it is walked; marking a field as seen when it is added keeps it
            // from being counted twice.
            for (var i = 0; i < island.Count; i++)
            {
                var field = map.Fields[island[i]];
                // A field has one cell in each column of its rectangle, so its area is its count.
                cells += (field.EndX - field.X) * (field.EndZ - field.Z);
                for (var gate = field.FirstGate; gate < field.EndGate; gate++)
                    if (!seen[map.Gates[gate].To]) { seen[map.Gates[gate].To] = true; island.Add(map.Gates[gate].To); }
            }
            if (cells >= SmallestIsland) continue;
            // Dropped fields stay in the array, marked by EndX, because gates and cells refer to
            // fields by index.
            foreach (var id in island) map.Fields[id] = map.Fields[id] with { EndX = -1 };
            isDropped = true;
        }
        if (!isDropped) return;
        // Only now do the cells follow, in one pass for all islands.
        for (var cell = 0; cell < map.FieldOf.Length; cell++)
            if (map.FieldOf[cell] >= 0 && map.Fields[map.FieldOf[cell]].EndX < 0) map.FieldOf[cell] = WalkMap.Slack;
    }
}
