namespace Zumel.Engine;

/// <summary>A square of ground, drawn the coarser the farther off it lies. A hem round its edge hides the steps between pieces.</summary>
internal sealed class GroundPiece : Visual
{
    public const int Cells = 16;
    public const int BlockCells = 2 * Cells;
    private const float BlockFrom = 40;         // metres: from there on four pieces are drawn as one
    private const int Levels = 4;               // each with half the cells of the one before
    private const float FirstStep = 45;         // metres at which the second level begins
    private const float Hem = 0.6f;             // m that it hangs down
    private static readonly Material snow = new("ground") { Name = "Snow on the ground" };
    private static readonly Vector3 open = Linear.Of(Terrain.Snow);

    private readonly Terrain terrain;
    private readonly GroundPiece? block;
    private readonly int fromX;
    private readonly int fromZ;
    private readonly int toX;
    private readonly int toZ;
    private readonly Mesh?[] meshes = new Mesh?[Levels];

    /// <summary>A piece of a block or, without one, a block.</summary>
    public GroundPiece(Terrain terrain, int x, int z, GroundPiece? block = null)
    {
        this.terrain = terrain;
        this.block = block;
        fromX = x;
        fromZ = z;
        var cells = block == null ? BlockCells : Cells;
        toX = Math.Min(x + cells, terrain.Heights.GetLength(0) - 1);
        toZ = Math.Min(z + cells, terrain.Heights.GetLength(1) - 1);
        Object = terrain.Object;
        CastsShadow = false;
        Materials = [snow];
    }

    private protected override Bounds BoundsNow()
    {
        var bounds = new Bounds(PointAt(fromX, fromZ), default);
        for (var x = fromX; x <= toX; x++)
            for (var z = fromZ; z <= toZ; z++) bounds.Include(PointAt(x, z));
        return ToWorldBounds(bounds);
    }

    internal override void Show(DrawList list)
    {
        var isFar = Vector3.Distance((block ?? this).Bounds.Closest(list.Eye), list.Eye) > BlockFrom;
        if (isFar != (block == null)) return;

        var away = Vector3.Distance(Bounds.Closest(list.Eye), list.Eye) / MathF.Max(0.1f, Quality.Current.DetailBias);
        var level = away < FirstStep ? 0 : Math.Min(Levels - 1, 1 + (int)MathF.Log2(away / FirstStep));
        list.Add(this, MeshBuffers.Of(meshes[level] ??= Make(1 << level)), Materials);
    }

    private Vector3 PointAt(int x, int z)
    {
        var cell = terrain.CellSize;
        return new(x * cell.X, terrain.Heights[x, z], z * cell.Y);
    }

    private Vector3 NormalAt(int x, int z)
    {
        var across = PointOrNeighbour(x + 1, z) - PointOrNeighbour(x - 1, z);
        var along = PointOrNeighbour(x, z + 1) - PointOrNeighbour(x, z - 1);
        return Vector3.Normalize(Vector3.Cross(along, across));
    }

    /// <summary>Beyond the edge the ground goes on in another terrain: light must pass over the seam without a crease.</summary>
    private Vector3 PointOrNeighbour(int x, int z)
    {
        var lastX = terrain.Heights.GetLength(0) - 1;
        var lastZ = terrain.Heights.GetLength(1) - 1;
        if (x >= 0 && z >= 0 && x <= lastX && z <= lastZ) return PointAt(x, z);

        var corner = terrain.Object.Position;
        var place = new Vector3(x * terrain.CellSize.X, 0, z * terrain.CellSize.Y);
        foreach (var other in Terrain.All)
            if (other != terrain && other.Contains(corner + place)) return place with { Y = other.HeightAt(corner + place) - corner.Y };
        return PointAt(Math.Clamp(x, 0, lastX), Math.Clamp(z, 0, lastZ));
    }

    private Mesh Make(int step)
    {
        var columns = (toX - fromX + step - 1) / step;
        var rows = (toZ - fromZ + step - 1) / step;
        var points = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Color>();
        var faces = new List<int>();
        for (var row = -1; row <= rows + 1; row++)
            for (var column = -1; column <= columns + 1; column++)
            {
                var x = Math.Min(fromX + Math.Clamp(column, 0, columns) * step, toX);
                var z = Math.Min(fromZ + Math.Clamp(row, 0, rows) * step, toZ);
                var isHem = row < 0 || column < 0 || row > rows || column > columns;
                points.Add(PointAt(x, z) - (isHem ? Vector3.UnitY * (Hem * step) : default));
                normals.Add(NormalAt(x, z));
                var tint = open * Terrain.LightIn(terrain.Shade?[x, z] ?? 0);
                colors.Add(new(tint.X, tint.Y, tint.Z));
            }
        var width = columns + 3;
        for (var row = 0; row < rows + 2; row++)
            for (var column = 0; column < columns + 2; column++)
            {
                var a = row * width + column;
                faces.AddRange([a, a + width, a + width + 1, a, a + width + 1, a + 1]);
            }
        return new() { Name = "Ground", Points = [.. points], Normals = [.. normals], Colors = [.. colors], Faces = [[.. faces]] };
    }
}
