namespace Zumel.World;

/// <summary>The land: one rule of heights for all tiles, so that they meet without a seam.</summary>
internal static class Ground
{
    private const float ProfileBlur = 1.5f;     // metres over which the hill's corners are rounded

    private static readonly Dictionary<Tile, (float[,] Heights, float[,] Shade)> shaped = [];      // the same in every run

    public static void Build(Scene scene, Plan plan)
    {
        var land = scene.Create("Terrain");
        foreach (var tile in plan.Terrain.Tiles)
        {
            var ground = new SceneObject(tile.Name, land) { Position = tile.Corner };
            var (heights, shade) = Shape(tile, plan);
            var terrain = ground.Add(new Terrain
            {
                Size = new(tile.Size[0], tile.Size[1], tile.Size[2]),
                Heights = heights,
                Shade = shade,
                Trees = [.. from tree in plan.Trees where Covers(tile, tree.Pos[0], tree.Pos[2]) select new Vector3(tree.Pos)],
                LayerNames = ["snow"],
                Layers = [new float[,] { { 1, 1 }, { 1, 1 } }],
            });
            ground.Add(new TerrainShape { Terrain = terrain });
            ground.Add<TerrainSnowBakedLighting>();
        }
    }

    private static bool Covers(Tile tile, float x, float z) =>
        new Area(tile.Min[0], tile.Min[2], tile.Min[0] + tile.Size[0], tile.Min[2] + tile.Size[2]).Contains(new(x, 0, z));

    /// <summary>The height of the ground, for builders: it needs no living scene; 0 beyond all tiles.</summary>
    public static float Height(float x, float z, Plan plan)
    {
        foreach (var tile in plan.Terrain.Tiles)
        {
            var u = (x - tile.Min[0]) / tile.Size[0];
            var v = (z - tile.Min[2]) / tile.Size[2];
            if (u is >= 0 and <= 1 && v is >= 0 and <= 1) return tile.Min[1] + Terrain.Read(Shape(tile, plan).Heights, u, v);
        }
        return 0;
    }

    public static Vector3 Under(Vector3 place, Plan plan) => place with { Y = Height(place.X, place.Z, plan) };

    /// <summary>Smoothed over two metres, as the ground is drawn.</summary>
    public static Vector3 Normal(Vector3 at, Plan plan)
    {
        var fallX = Height(at.X - 1, at.Z, plan) - Height(at.X + 1, at.Z, plan);
        var fallZ = Height(at.X, at.Z - 1, plan) - Height(at.X, at.Z + 1, plan);
        return new Vector3(fallX, 2, fallZ).Normalized;
    }

    private static (float[,] Heights, float[,] Shade) Shape(Tile tile, Plan plan)
    {
        if (shaped.TryGetValue(tile, out var known)) return known;
        var drifts = new Drifts(tile, plan);
        var heights = new float[drifts.Across, drifts.Along];
        for (var x = 0; x < drifts.Across; x++)
            for (var z = 0; z < drifts.Along; z++)
                heights[x, z] = Hill(drifts.PlaceOf(x, z), plan.Terrain.Height) + drifts.HeightAt(x, z) - tile.Min[1];
        return shaped[tile] = (heights, drifts.Shade);
    }

    private static float Hill(Vector2 place, HeightRule rule)
    {
        var ahead = place.X - rule.Lane[0];
        var aside = rule.Lane[1] - place.Y;
        var beyond = MathF.Max(rule.SideRange[0] - aside, aside - rule.SideRange[1]);
        if (beyond >= rule.SideFall) return rule.Base;
        var hill = (Profile(rule, ahead - ProfileBlur / 2) + Profile(rule, ahead) + Profile(rule, ahead + ProfileBlur / 2)) / 3;
        return rule.Base + hill * (1 - Maths.Smooth(beyond / rule.SideFall));
    }

    private static float Profile(HeightRule rule, float at)
    {
        for (var i = 1; i < rule.Profile.Length; i++)
        {
            var from = rule.Profile[i - 1];
            var to = rule.Profile[i];
            if (at < to[0]) return Maths.Lerp(from[1], to[1], Maths.Unlerp(from[0], to[0], at));
        }
        return 0;
    }
}
