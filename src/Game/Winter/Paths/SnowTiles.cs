namespace Zumel.World;

/// <summary>The snow on the yard's paths, in square tiles: as thick as the plan says, between two banks.</summary>
internal static class SnowTiles
{
    private const int Overlap = 2;                              // cells: drawn coarser, a tile shrinks and would leave a crack
    private const int Beyond = 1;                                // cells beyond its edges that are not drawn: light crosses them without a seam
    private const float Thin = 0.2f;            // m: thinner snow is lit more and more like the ground
    private const float TileSize = 8;       // m
    private const float Grid = 0.25f;       // m
    private const float Full = DaruzPathLayout.Width / 2 + 0.1f;    // m from the path's line to which the snow is level
    private const float Bank = 1.3f;            // m that the bank beside it is wide
    private const float Crest = 0.2f;           // m of bank above the path's snow
    private const int Softened = 2;             // times that the banks are smoothed: seen from the path they have no edges
    private const float Ragged = 0.7f;          // m by which the bank's foot wanders
    private const float CrestFreeAround = 2.5f;     // m round a building without a crest
    private const float BeforeHouse = 1.2f;         // m from its walls in which the snow lies up to them and hides its foot
    private const float BelowFloor = 0.5f;          // share of its thickness that it keeps under the house
    private const float RunOut = 3;                 // m before its end over which a path is trodden less and less
    private const float UnderHouse = 4.3f;          // m from the path's line to which that reaches

    public static List<MeshVisual> Build(SceneObject parent, Plan plan, Material[] materials)
    {
        var yard = Area.From(plan.Yard.SnowRect).Grown(Bank);
        var tiles = new List<MeshVisual>();
        for (var z = yard.Near; z < yard.Far; z += TileSize)
            for (var x = yard.Left; x < yard.Right; x += TileSize)
                if (MakeMesh(new(x, 0, z), plan) is { } mesh)
                {
                    var tile = new SceneObject($"Snow {x:0} {z:0}", parent) { LocalPosition = new(x, 0, z) };
                    tiles.Add(tile.Add(new MeshVisual { Mesh = mesh, Materials = materials }));
                    tile.Add<GroundSnowBakedReceiver>();
                }
        return tiles;
    }

    private static Mesh? MakeMesh(Vector3 corner, Plan plan)
    {
        const int cells = (int)(TileSize / Grid) + Overlap + 2 * Beyond;
        const int across = cells + 1;
        var near = PathsNear(corner);
        if (near.Count == 0) return null;

        var heights = Heights(corner - new Vector3(Grid, 0, Grid) * Beyond, across, near, plan);
        var asides = new float[across * across];
        var numbers = new int[across * across];
        for (var i = 0; i < heights.Length; i++)
        {
            var at = corner + PlaceOf(i);
            asides[i] = DistanceToPath(at, near) / DaruzPathLayout.Width;
        }

        var points = new List<Vector3>();
        var colors = new List<Color>();
        var faces = new List<int>();
        for (var z = Beyond; z < cells - Beyond; z++)
            for (var x = Beyond; x < cells - Beyond; x++) Cover(x, z);
        if (faces.Count == 0) return null;
        var drawnPoints = points.Count;
        var drawnCorners = faces.Count;
        for (var z = 0; z < cells; z++)
            for (var x = 0; x < cells; x++)
                if (Math.Min(x, z) < Beyond || Math.Max(x, z) >= cells - Beyond) Cover(x, z);
        var mesh = new Mesh { Points = [.. points], Faces = [[.. faces]] };
        mesh.ComputeNormals();
        mesh = new()
        {
            Name = "Snow tile",
            Points = mesh.Points[..drawnPoints],
            Normals = mesh.Normals[..drawnPoints],
            Colors = [.. colors[..drawnPoints]],
            Faces = [mesh.Faces[0][..drawnCorners]],
        };
        for (var i = 0; i < drawnPoints; i++)       // where it runs out it is lit as the ground is, or one would see the seam
            if (colors[i].R < Thin)
                mesh.Normals[i] = Vector3.Lerp(Ground.Normal(corner + points[i], plan), mesh.Normals[i], Maths.Smooth(colors[i].R / Thin));
        mesh.ComputeBounds();
        return mesh;

        void Cover(int x, int z)
        {
            var a = z * across + x;
            var b = (z + 1) * across + x;
            var c = (z + 1) * across + x + 1;
            var d = z * across + x + 1;
            if (heights[a] + heights[b] + heights[c] + heights[d] <= 0) return;
            faces.AddRange([Corner(a), Corner(b), Corner(c), Corner(a), Corner(c), Corner(d)]);
        }

        int Corner(int i)
        {
            if (numbers[i] > 0) return numbers[i] - 1;
            var at = PlaceOf(i);
            var ground = Ground.Height(corner.X + at.X, corner.Z + at.Z, plan);
            points.Add(at with { Y = ground + (heights[i] > 0 ? heights[i] : -0.03f) });     // the rim goes under the ground
            colors.Add(new(heights[i], asides[i], TroddenAt(corner + at, near), heights[i] > 0 ? 1 : 0));
            numbers[i] = points.Count;
            return points.Count - 1;
        }

        Vector3 PlaceOf(int i) => new Vector3(i % across - Beyond, 0, i / across - Beyond) * Grid;
    }

    /// <summary>The path itself keeps its thickness, and no snow spreads to where none lies.</summary>
    private static float[] Heights(Vector3 corner, int across, List<(Vector2 From, Vector2 To)> near, Plan plan)
    {
        var size = across + 2 * Softened;       // with what lies beyond the tile, or its neighbour would not fit
        var raw = new float[size * size];
        var isPath = new bool[size * size];
        for (var i = 0; i < raw.Length; i++)
        {
            var at = corner + new Vector3(i % size - Softened, 0, i / size - Softened) * Grid;
            var away = DistanceToPath(at, near);
            isPath[i] = away <= Full;
            raw[i] = Thickness(at, away, plan);
        }
        for (var time = 1; time <= Softened; time++)
        {
            var soft = (float[])raw.Clone();
            for (var z = time; z < size - time; z++)
                for (var x = time; x < size - time; x++)
                {
                    var i = z * size + x;
                    if (raw[i] <= 0 || isPath[i]) continue;
                    var beside = raw[i - 1] + raw[i + 1] + raw[i - size] + raw[i + size];
                    var corners = raw[i - size - 1] + raw[i - size + 1] + raw[i + size - 1] + raw[i + size + 1];
                    soft[i] = (4 * raw[i] + 2 * beside + corners) / 16;
                }
            raw = soft;
        }
        var heights = new float[across * across];
        for (var i = 0; i < heights.Length; i++) heights[i] = raw[(i / across + Softened) * size + i % across + Softened];
        return heights;
    }

    /// <summary>How deep the snow of the paths and their banks lies at a place.</summary>
    public static float DepthAt(Vector3 place, Plan plan)
    {
        var corner = place - new Vector3(TileSize, 0, TileSize) / 2;
        var near = PathsNear(corner);
        return near.Count == 0 ? 0 : Thickness(place, DistanceToPath(place, near), plan);
    }

    private static List<(Vector2 From, Vector2 To)> PathsNear(Vector3 corner)
    {
        var middle = new Vector2(corner.X + TileSize / 2, corner.Z + TileSize / 2);
        var reach = TileSize * 0.71f + UnderHouse;
        var found = new List<(Vector2, Vector2)>();
        foreach (var path in DaruzPathLayout.Paths)
            for (var i = 1; i < path.Length; i++)
                if (Vector2.Distance(middle, DaruzPathLayout.Nearest(middle, path[i - 1], path[i], out _)) < reach)
                    found.Add((path[i - 1], path[i]));
        return found;
    }

    private static float DistanceToPath(Vector3 at, List<(Vector2 From, Vector2 To)> near)
    {
        var place = new Vector2(at.X, at.Z);
        var least = float.MaxValue;
        foreach (var (from, to) in near)
            least = MathF.Min(least, Vector2.Distance(place, DaruzPathLayout.Nearest(place, from, to, out _)));
        return least;
    }

    /// <summary>Less and less towards the end of a path, or it would lie as a dark oval before the door.</summary>
    private static float TroddenAt(Vector3 at, List<(Vector2 From, Vector2 To)> near)
    {
        var place = new Vector2(at.X, at.Z);
        var onPath = near[0].From;
        foreach (var (from, to) in near)
        {
            var nearest = DaruzPathLayout.Nearest(place, from, to, out _);
            if (Vector2.DistanceSquared(place, nearest) < Vector2.DistanceSquared(place, onPath)) onPath = nearest;
        }
        var toEnd = float.MaxValue;
        foreach (var end in DaruzPathLayout.Ends) toEnd = MathF.Min(toEnd, Vector2.Distance(onPath, end));
        return Maths.Smooth(toEnd / RunOut);
    }

    private static float Thickness(Vector3 at, float away, Plan plan)
    {
        if (away <= Full) return plan.Yard.SnowThickness;
        var (house, others) = DistanceToBuildings(at, plan);
        var againstHouse = 0f;
        var reaches = house > 0 ? Maths.Smooth(1 - house / BeforeHouse) : BelowFloor;
        if (away < UnderHouse) againstHouse = plan.Yard.SnowThickness * reaches * Maths.Smooth(others / CrestFreeAround);
        var ragged = Ragged * (Maths.Noise(at.X * 0.7f, at.Z * 0.7f) - 0.5f) * Maths.Unlerp(Full, Full + Bank / 2, away);
        var across = Maths.Unlerp(Full, Full + Bank, away + ragged);
        if (across >= 1) return againstHouse;

        var lumps = 0.5f + Maths.Noise(at.X * 0.6f + 9, at.Z * 0.6f);
        var free = MathF.Min(house, others);
        var crest = Crest * lumps * Swell(across) * Maths.Smooth(free / CrestFreeAround);
        var foot = plan.Yard.SnowThickness * (1 - Maths.Smooth(across * across));
        return MathF.Max(againstHouse, (foot + crest) * Maths.Smooth(free / Grid));
    }

    /// <summary>From 0 at the path to 1 and back to 0, without a kink at its foot.</summary>
    private static float Swell(float across) => MathF.Pow(MathF.Sin(MathF.PI * MathF.Sqrt(across)), 2);

    /// <summary>No bank lies in a building, and none bars its door. Only under the house, with its high floor, may snow reach.</summary>
    private static (float House, float Others) DistanceToBuildings(Vector3 at, Plan plan)
    {
        var house = float.MaxValue;
        var others = float.MaxValue;
        foreach (var place in plan.Places)
            foreach (var lot in place.Lots)
            {
                var area = Area.From(lot);
                var outside = Vector3.Max(Vector3.Abs(at - area.Middle) - area.Size / 2, Vector3.Zero);
                ref var least = ref place.Id == "house" ? ref house : ref others;
                least = MathF.Min(least, outside.Flat.Length());
            }
        return (house, others);
    }
}
