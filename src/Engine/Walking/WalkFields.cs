using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>Puts the free cells of a new map together into fields, the largest first, and finds the gates between them.</summary>
internal sealed class WalkFields(WalkMap map)
{
    public const int Free = -2;                 // not in a field yet
    private const int Longest = 80;             // cells along a field's side
    private const int SmallestIsland = 300;     // cells: table tops and roof ridges are no ground to walk on

    private static readonly (int X, int Z)[] sides = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    private readonly List<WalkMap.Field> fields = [];
    private readonly List<WalkMap.Gate> gates = [];

    public void Build()
    {
        foreach (var spot in FromTheMiddleOut())
            if (map.FieldOf[spot.Cell] == Free) Grow(spot);
        for (var i = 0; i < fields.Count; i++) FindGates(i);
        (map.Fields, map.Gates) = ([.. fields], [.. gates]);
        DropIslands();
    }

    /// <summary>All free cells, those farthest from any border first.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // called a million times while a scene loads
    private WalkMap.Spot[] FromTheMiddleOut()
    {
        var (spots, depth) = (new List<WalkMap.Spot>(map.Heights.Length), new byte[map.Heights.Length]);
        for (var z = 0; z < map.Along; z++)
            for (var x = 0; x < map.Across; x++)
                for (var cell = map.First[z * map.Across + x]; cell < map.First[z * map.Across + x + 1]; cell++)
                {
                    if (map.FieldOf[cell] != Free) continue;
                    var spot = new WalkMap.Spot(x, z, cell);
                    spots.Add(spot);
                    depth[cell] = (byte)Math.Min(Longest / 2, 1 + Math.Min(DepthOf(spot, -1, 0), DepthOf(spot, 0, -1)));
                }
        var counts = new int[Longest / 2 + 2];
        for (var i = spots.Count - 1; i >= 0; i--)
        {
            var spot = spots[i];
            depth[spot.Cell] = (byte)Math.Min(depth[spot.Cell], 1 + Math.Min(DepthOf(spot, 1, 0), DepthOf(spot, 0, 1)));
            counts[Longest / 2 - depth[spot.Cell] + 1]++;
        }
        for (var i = 1; i < counts.Length; i++) counts[i] += counts[i - 1];
        var sorted = new WalkMap.Spot[spots.Count];
        foreach (var spot in spots) sorted[counts[Longest / 2 - depth[spot.Cell]]++] = spot;
        return sorted;

        int DepthOf(WalkMap.Spot spot, int toX, int toZ)
        {
            var next = map.Next(spot, toX, toZ);
            return next.IsNone || map.FieldOf[next.Cell] != Free || map.Areas[next.Cell] != map.Areas[spot.Cell] ? 0 : depth[next.Cell];
        }
    }

    private void Grow(WalkMap.Spot from)
    {
        var (id, area) = (fields.Count, map.Areas[from.Cell]);
        var field = new WalkMap.Field(from.X, from.Z, from.X + 1, from.Z + 1, area, 0, 0);
        map.FieldOf[from.Cell] = id;
        var open = 0b1111;
        for (var side = 0; open != 0; side = (side + 1) % 4)
            if ((open >> side & 1) != 0 && !GrowTo(side, id, area, ref field)) open &= ~(1 << side);
        fields.Add(field);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // called a million times while a scene loads
    private bool GrowTo(int side, int id, byte area, ref WalkMap.Field field)
    {
        var (toX, toZ) = sides[side];
        if ((toX != 0 ? field.EndX - field.X : field.EndZ - field.Z) >= Longest) return false;
        var former = WalkMap.Spot.None;
        for (var i = 0; i < LengthOf(side, field); i++)
        {
            var next = map.Next(Border(side, i, id, field), toX, toZ);
            if (next.IsNone || map.FieldOf[next.Cell] != Free || map.Areas[next.Cell] != area) return false;
            if (i > 0 && map.Next(former, Math.Abs(toZ), Math.Abs(toX)) != next) return false;
            former = next;
        }
        for (var i = 0; i < LengthOf(side, field); i++) map.FieldOf[map.Next(Border(side, i, id, field), toX, toZ).Cell] = id;
        field = side switch
        {
            0 => field with { X = field.X - 1 },
            1 => field with { EndX = field.EndX + 1 },
            2 => field with { Z = field.Z - 1 },
            _ => field with { EndZ = field.EndZ + 1 },
        };
        return true;
    }

    private static int LengthOf(int side, in WalkMap.Field field) => side < 2 ? field.EndZ - field.Z : field.EndX - field.X;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // called a million times while a scene loads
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

    private void FindGates(int id)
    {
        var (field, first) = (fields[id], gates.Count);
        for (var side = 0; side < 4; side++)
        {
            var (toX, toZ) = sides[side];
            var (to, start, end) = (-1, Vector3.Zero, Vector3.Zero);
            for (var i = 0; i < LengthOf(side, field); i++)
            {
                var spot = Border(side, i, id, field);
                var next = map.Next(spot, toX, toZ);
                var neighbour = next.IsNone ? -1 : Math.Max(-1, map.FieldOf[next.Cell]);
                if (neighbour != to && to >= 0) gates.Add(new(to, start, end));
                if (neighbour >= 0)
                {
                    end = (map.Middle(spot) + map.Middle(next)) / 2;
                    if (neighbour != to) start = end;
                }
                to = neighbour;
            }
            if (to >= 0) gates.Add(new(to, start, end));
        }
        fields[id] = field with { FirstGate = first, EndGate = gates.Count };
    }

    private void DropIslands()
    {
        var (seen, island, isDropped) = (new bool[fields.Count], new List<int>(), false);
        for (var first = 0; first < fields.Count; first++)
        {
            if (seen[first]) continue;
            seen[first] = true;
            island.Clear();
            island.Add(first);
            var cells = 0;
            for (var i = 0; i < island.Count; i++)
            {
                var field = map.Fields[island[i]];
                cells += (field.EndX - field.X) * (field.EndZ - field.Z);
                for (var gate = field.FirstGate; gate < field.EndGate; gate++)
                    if (!seen[map.Gates[gate].To]) { seen[map.Gates[gate].To] = true; island.Add(map.Gates[gate].To); }
            }
            if (cells >= SmallestIsland) continue;
            foreach (var id in island) map.Fields[id] = map.Fields[id] with { EndX = -1 };
            isDropped = true;
        }
        if (!isDropped) return;
        for (var cell = 0; cell < map.FieldOf.Length; cell++)
            if (map.FieldOf[cell] >= 0 && map.Fields[map.FieldOf[cell]].EndX < 0) map.FieldOf[cell] = WalkMap.Slack;
    }
}
