namespace Zumel.Engine;

/// <summary>
/// A piece of ground as a map of heights. Its object stands at the corner of least x and z and is never turned.
/// Each cell is two triangles, which meet on the line from its least to its greatest corner.
/// </summary>
public class Terrain : Component
{
    private static readonly List<Terrain> all = [];

    public static readonly Color Snow = Color.Hex("EEF3FB");
    private static readonly Vector3 deepestShade = Linear.Of(Color.Hex("A3AEDC")) / Linear.Of(Snow);

    public static Items<Terrain> All => new(all);

    [Copied] public Vector3 Size { get; set; }
    /// <summary>[x, z], in metres above the object, evenly spread from edge to edge.</summary>
    [Copied] public float[,] Heights { get; set; } = new float[2, 2];
    /// <summary>How much of the sky is hidden at each of the heights, 0 to 1.</summary>
    [Copied] public float[,]? Shade { get; set; }
    /// <summary>How much of each surface lies where, 0 to 1, by layer, then [x, z].</summary>
    [Copied] public float[][,] Layers { get; set; } = [];
    [Copied] public string[] LayerNames { get; set; } = [];
    /// <summary>Where trees stand on it, in the world.</summary>
    [Copied] public Vector3[] Trees { get; set; } = [];

    private readonly List<GroundPiece> pieces = [];

    internal override void Attach()
    {
        all.Add(this);
        var across = Heights.GetLength(0) - 1;
        var along = Heights.GetLength(1) - 1;
        for (var x = 0; x < across; x += GroundPiece.BlockCells)
            for (var z = 0; z < along; z += GroundPiece.BlockCells)
            {
                var block = new GroundPiece(this, x, z);
                pieces.Add(block);
                for (var i = x; i < Math.Min(x + GroundPiece.BlockCells, across); i += GroundPiece.Cells)
                    for (var j = z; j < Math.Min(z + GroundPiece.BlockCells, along); j += GroundPiece.Cells) pieces.Add(new(this, i, j, block));
            }
        foreach (var piece in pieces) Visuals.Add(piece);
    }

    internal override void Detach()
    {
        all.Remove(this);
        foreach (var piece in pieces) Visuals.Remove(piece);
        pieces.Clear();
    }

    /// <summary>In the world; beyond the edge, that of the edge.</summary>
    public float HeightAt(Vector3 world)
    {
        var (x, z, u, v) = CellAt(Heights, world);
        return Object.Position.Y + Mix(Heights, x, z, u, v);
    }

    public Vector3 NormalAt(Vector3 world)
    {
        var (x, z, u, v) = CellAt(Heights, world);
        var a = Heights[x, z];
        var b = Heights[x + 1, z + 1];
        var (across, along) = u >= v ? (Heights[x + 1, z] - a, b - Heights[x + 1, z]) : (b - Heights[x, z + 1], Heights[x, z + 1] - a);
        var cell = CellSize;
        return new Vector3(-across / cell.X, 1, -along / cell.Y).Normalized;
    }

    public bool Contains(Vector3 world)
    {
        var at = world - Object.Position;
        return at.X >= 0 && at.Z >= 0 && at.X <= Size.X && at.Z <= Size.Z;
    }

    public float LayerAt(Vector3 world, int layer)
    {
        if (layer < 0 || layer >= Layers.Length) return 0;
        var (x, z, u, v) = CellAt(Layers[layer], world);
        return Mix(Layers[layer], x, z, u, v);
    }

    /// <summary>The share of red, green and blue light that snow gives back in so much <see cref="Shade"/>.</summary>
    public static Vector3 LightIn(float shade) => Vector3.Lerp(Vector3.One, deepestShade, shade);

    /// <summary>A map at shares of its width and depth, read as the ground is.</summary>
    public static float Read(float[,] map, float across, float along)
    {
        var (x, z, u, v) = CellAt(map, across, along);
        return Mix(map, x, z, u, v);
    }

    internal Vector2 CellSize => new(Size.X / (Heights.GetLength(0) - 1), Size.Z / (Heights.GetLength(1) - 1));

    private (int X, int Z, float U, float V) CellAt(float[,] map, Vector3 world)
    {
        var at = world - Object.Position;
        return CellAt(map, at.X / Size.X, at.Z / Size.Z);
    }

    private static (int X, int Z, float U, float V) CellAt(float[,] map, float shareX, float shareZ)
    {
        var across = map.GetLength(0) - 1;
        var along = map.GetLength(1) - 1;
        var u = Math.Clamp(shareX * across, 0, across);
        var v = Math.Clamp(shareZ * along, 0, along);
        var x = Math.Min((int)u, across - 1);
        var z = Math.Min((int)v, along - 1);
        return (x, z, u - x, v - z);
    }

    private static float Mix(float[,] map, int x, int z, float u, float v)
    {
        var a = map[x, z];
        var b = map[x + 1, z + 1];
        if (u >= v) return a + u * (map[x + 1, z] - a) + v * (b - map[x + 1, z]);
        return a + v * (map[x, z + 1] - a) + u * (b - map[x, z + 1]);
    }

    /// <summary>Where a ray from above meets the ground, as a share of its way.</summary>
    internal bool Cast(Vector3 from, Vector3 way, out float share)
    {
        const float Tolerance = 1e-4f;          // cells: nothing slips through between two triangles
        share = 0;
        var cell = CellSize;
        var at = from - Object.Position;
        var x = at.X / cell.X;
        var z = at.Z / cell.Y;
        var toX = way.X / cell.X;
        var toZ = way.Z / cell.Y;
        var across = Heights.GetLength(0) - 1;
        var along = Heights.GetLength(1) - 1;

        var enter = 0f;
        var leave = float.PositiveInfinity;
        if (!Clip(x, toX, across, ref enter, ref leave) || !Clip(z, toZ, along, ref enter, ref leave)) return false;
        var i = Math.Clamp((int)MathF.Floor(x + enter * toX), 0, across - 1);
        var j = Math.Clamp((int)MathF.Floor(z + enter * toZ), 0, along - 1);
        while (true)
        {
            var nextX = toX > 0 ? (i + 1 - x) / toX : toX < 0 ? (i - x) / toX : float.PositiveInfinity;
            var nextZ = toZ > 0 ? (j + 1 - z) / toZ : toZ < 0 ? (j - z) / toZ : float.PositiveInfinity;
            var a = Heights[i, j];
            var b = Heights[i + 1, j];
            var c = Heights[i + 1, j + 1];
            var d = Heights[i, j + 1];
            var u = x - i;
            var v = z - j;
            var first = Meets(a, b - a, c - b, isFirst: true);
            var second = Meets(a, c - d, d - a, isFirst: false);
            if (MathF.Min(first, second) < float.PositiveInfinity)
            {
                share = MathF.Min(first, second);
                return true;
            }
            if (nextX < nextZ) i += toX > 0 ? 1 : -1;
            else j += toZ > 0 ? 1 : -1;
            if (i < 0 || j < 0 || i >= across || j >= along || MathF.Min(nextX, nextZ) == float.PositiveInfinity) return false;

            // One triangle as a slope over the cell: where the ray comes down through it.
            float Meets(float height, float slopeX, float slopeZ, bool isFirst)
            {
                var sinks = way.Y - slopeX * toX - slopeZ * toZ;
                if (sinks >= 0) return float.PositiveInfinity;
                var when = (height + slopeX * u + slopeZ * v - at.Y) / sinks;
                if (when < 0) return float.PositiveInfinity;
                var s = u + when * toX;
                var t = v + when * toZ;
                var isInside = s >= -Tolerance && t >= -Tolerance && s <= 1 + Tolerance && t <= 1 + Tolerance
                    && (isFirst ? s >= t - Tolerance : t >= s - Tolerance);
                return isInside ? when : float.PositiveInfinity;
            }
        }
    }

    private static bool Clip(float from, float step, float end, ref float enter, ref float leave)
    {
        if (step == 0) return from >= 0 && from <= end;
        var a = -from / step;
        var b = (end - from) / step;
        enter = MathF.Max(enter, MathF.Min(a, b));
        leave = MathF.Min(leave, MathF.Max(a, b));
        return enter <= leave;
    }
}
