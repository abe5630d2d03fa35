using System.Runtime.CompilerServices;

namespace Zumel.Engine;

/// <summary>
/// Where somebody can walk: a fine grid of cells, several above each other where there are floors.
/// Paths are searched over rectangles of cells, the fields.
/// </summary>
public sealed class WalkMap : Asset
{
    internal const float Cell = 0.1f;           // m: coarser, and stairs and doorways are lost
    internal const float Step = 0.4f;           // m: the highest one may climb from cell to cell
    internal const int Slack = -1;              // field of a cell where one may stand, but no path leads

    internal Vector3 Corner;
    internal int Across;                        // cells along x
    internal int Along;                         // cells along z
    internal int[] First = [0];                 // cell of each column, and one more
    internal float[] Heights = [];
    internal byte[] Areas = [];
    internal int[] FieldOf = [];
    internal Field[] Fields = [];
    internal Gate[] Gates = [];

    internal WalkSearch Search => field ??= new(this);
    internal WalkFlood Flood => field ??= new(this);
    internal WalkDetour Detour => field ??= new(this);

    /// <summary>A rectangle of cells on one level and in one area.</summary>
    internal record struct Field(int X, int Z, int EndX, int EndZ, byte Area, int FirstGate, int EndGate);

    /// <summary>The edge that a field shares with a neighbour; its ends are as near as one may come.</summary>
    internal readonly record struct Gate(int To, Vector3 A, Vector3 B);

    /// <summary>A cell and its column.</summary>
    internal readonly record struct Spot(int X, int Z, int Cell)
    {
        public bool IsNone => Cell < 0;
        public static Spot None => new(0, 0, -1);
    }

    private static (int Land, WalkMap? Map) last;       // a scene that comes again is not baked again

    /// <summary>From the fixed shapes of all usual layers.</summary>
    public static WalkMap Bake(Bounds area, float radius = 0.42f, float height = 3.1f)
    {
        var land = new HashCode();
        land.Add((area.Min, area.Max, radius, height));
        foreach (var shape in Scenes.FindAll<Shape>())
            if (!shape.IsTrigger && shape.Body == null) land.Add((shape.GetType(), shape.Bounds.Min, shape.Bounds.Max, shape.Object.Rotation, shape.Object.Layer));
        foreach (var box in Scenes.FindAll<WalkArea>()) land.Add((box.Area, box.Size, box.Object.Position, box.Object.Rotation));
        var key = land.ToHashCode();
        if (last.Map == null || last.Land != key) last = (key, new WalkBaker(area, radius, height).Bake());
        return last.Map;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal Spot Next(Spot from, int toX, int toZ)
    {
        var x = from.X + toX;
        var z = from.Z + toZ;
        if (x < 0 || z < 0 || x >= Across || z >= Along) return Spot.None;
        return Level(x, z, Heights[from.Cell], Step);
    }

    /// <summary>The cell of a column nearest to a height.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal Spot Level(int x, int z, float height, float within)
    {
        var column = z * Across + x;
        var found = -1;
        for (var cell = First[column]; cell < First[column + 1]; cell++)
        {
            var away = MathF.Abs(Heights[cell] - height);
            if (away <= within)
            {
                found = cell;
                within = away;
            }
        }
        return new(x, z, found);
    }

    internal (int X, int Z) ColumnAt(Vector3 point) =>
        ((int)MathF.Floor((point.X - Corner.X) / Cell), (int)MathF.Floor((point.Z - Corner.Z) / Cell));

    internal Vector3 Middle(Spot spot) => new(Corner.X + (spot.X + 0.5f) * Cell, Heights[spot.Cell], Corner.Z + (spot.Z + 0.5f) * Cell);

    /// <summary>The ground at a place within a cell, sloping over to its neighbours.</summary>
    internal float HeightAt(Spot spot, Vector3 place)
    {
        var u = (place.X - Corner.X) / Cell - spot.X - 0.5f;
        var v = (place.Z - Corner.Z) / Cell - spot.Z - 0.5f;
        var here = Heights[spot.Cell];
        var aside = Next(spot, Math.Sign(u), 0);
        var ahead = Next(spot, 0, Math.Sign(v));
        return here + (aside.IsNone ? 0 : MathF.Abs(u) * (Heights[aside.Cell] - here)) + (ahead.IsNone ? 0 : MathF.Abs(v) * (Heights[ahead.Cell] - here));
    }

    /// <summary>The nearest point where a path may lead, clear of the obstacles; another floor counts as farther.</summary>
    internal Spot Nearest(Vector3 point, float within, int areas, out Vector3 found, bool slackToo = false,
        ReadOnlySpan<(Vector3, float)> obstacles = default)
    {
        const float OtherFloor = 2;
        found = point;
        var best = Spot.None;
        var least = float.MaxValue;
        var (x, z) = ColumnAt(point);
        var rings = (int)MathF.Ceiling(within / Cell) + 1;
        for (var ring = 0; ring <= rings && (ring - 1) * Cell < least; ring++)
            for (var i = -ring; i <= ring; i++)
                for (var j = -ring; j <= ring; j += Math.Abs(i) == ring || ring == 0 ? 1 : 2 * ring)
                {
                    if (x + i < 0 || z + j < 0 || x + i >= Across || z + j >= Along) continue;
                    var column = (z + j) * Across + x + i;
                    for (var cell = First[column]; cell < First[column + 1]; cell++)
                    {
                        if (FieldOf[cell] == Slack && !slackToo || !Allows(cell, areas)) continue;
                        var spot = new Spot(x + i, z + j, cell);
                        var place = Within(spot, point);
                        var away = place - point;
                        if (away.LengthSquared() > within * within) continue;
                        var distance = (away with { Y = OtherFloor * away.Y }).Length();
                        if (distance < least && !WalkDetour.IsTooNear(place, obstacles, spare: Cell))
                        {
                            best = spot;
                            least = distance;
                            found = place;
                        }
                    }
                }
        return best;
    }

    internal bool Allows(int cell, int areas) => (areas >> Areas[cell] & 1) != 0;

    private Vector3 Within(Spot spot, Vector3 point)
    {
        const float Edge = 0.001f;
        var low = Corner.X + spot.X * Cell;
        var high = Corner.Z + spot.Z * Cell;
        var place = new Vector3(Math.Clamp(point.X, low + Edge, low + Cell - Edge), 0, Math.Clamp(point.Z, high + Edge, high + Cell - Edge));
        place.Y = HeightAt(spot, place);
        return place;
    }

    /// <summary>Into the cell of a place, this one or a neighbour; false before a wall or a ledge.</summary>
    internal bool Enter(ref Spot at, Vector3 place)
    {
        var (x, z) = ColumnAt(place);
        var toX = Math.Sign(x - at.X);
        var toZ = Math.Sign(z - at.Z);
        var to = Step(Step(at, toX, 0), 0, toZ);
        if (to.IsNone) to = Step(Step(at, 0, toZ), toX, 0);     // past the other side of a corner
        if (to.IsNone || to.X != x || to.Z != z) return false;
        at = to;
        return true;

        Spot Step(Spot from, int toX, int toZ) => from.IsNone || toX == 0 && toZ == 0 ? from : Next(from, toX, toZ);
    }

    /// <summary>Whether one can go straight from one point to another, also where no path leads.</summary>
    internal bool Sees(Vector3 from, Vector3 to, int areas)
    {
        var at = Nearest(from, Cell, areas, out from, slackToo: true);
        return !at.IsNone && Sees(ref at, from, to, areas, slackToo: true);
    }

    /// <summary>Whether one can go straight from here to a point. It ends in the last cell reached.</summary>
    internal bool Sees(ref Spot at, Vector3 from, Vector3 to, int areas, bool slackToo)
    {
        var x = (from.X - Corner.X) / Cell;
        var z = (from.Z - Corner.Z) / Cell;
        var toX = (to.X - Corner.X) / Cell - x;
        var toZ = (to.Z - Corner.Z) / Cell - z;
        var signX = Math.Sign(toX);
        var signZ = Math.Sign(toZ);
        var (endX, endZ) = ColumnAt(to);
        var nextX = signX == 0 ? 2 : (at.X + (signX > 0 ? 1 : 0) - x) / toX;
        var nextZ = signZ == 0 ? 2 : (at.Z + (signZ > 0 ? 1 : 0) - z) / toZ;
        while (at.X != endX || at.Z != endZ)
        {
            if (MathF.Min(nextX, nextZ) > 1.0001f) break;       // rounding at the very end
            Spot next;
            if (nextX < nextZ) { next = Next(at, signX, 0); nextX += signX / toX; }
            else { next = Next(at, 0, signZ); nextZ += signZ / toZ; }
            if (next.IsNone || !Allows(next.Cell, areas) || FieldOf[next.Cell] == Slack && !slackToo) return false;
            at = next;
        }
        return MathF.Abs(Heights[at.Cell] - to.Y) < 2 * Step;
    }
}
