namespace Zumel.World;

/// <summary>The land: one rule of heights for all tiles, so that they meet without a seam.</summary>
internal static class Ground
{
    private const float ProfileBlur = 1.5f;     // metres over which the hill's corners are rounded
    private const float DuneHeight = 0.22f, DuneLength = 9;

    public static void Build(Scene scene, Plan plan)
    {
        var land = scene.Create("Terrain");
        foreach (var tile in plan.Terrain.Tiles)
        {
            var ground = new SceneObject(tile.Name, land);
            ground.Position = new(tile.Min[0], tile.Min[1], tile.Min[2]);
            var terrain = ground.Add(new Terrain
            {
                Size = new(tile.Size[0], tile.Size[1], tile.Size[2]),
                Heights = HeightsOf(tile, plan),
                LayerNames = ["snow"], Layers = [new float[,] { { 1, 1 }, { 1, 1 } }],
            });
            ground.Add(new TerrainShape { Terrain = terrain });
        }
    }

    private static float[,] HeightsOf(Tile tile, Plan plan)
    {
        var (across, along) = ((int)(tile.Size[0] / tile.Spacing) + 1, (int)(tile.Size[2] / tile.Spacing) + 1);
        var heights = new float[across, along];
        for (var x = 0; x < across; x++)
            for (var z = 0; z < along; z++)
                heights[x, z] = Height(tile.Min[0] + x * tile.Spacing, tile.Min[2] + z * tile.Spacing, plan) - tile.Min[1];
        return heights;
    }

    public static float Height(float x, float z, Plan plan)
    {
        var rule = plan.Terrain.Height;
        var (ahead, aside) = (x - rule.Lane[0], rule.Lane[1] - z);
        var beyond = MathF.Max(rule.SideRange[0] - aside, aside - rule.SideRange[1]);
        var hill = (Profile(rule, ahead - ProfileBlur / 2) + Profile(rule, ahead) + Profile(rule, ahead + ProfileBlur / 2)) / 3;
        return rule.Base + hill * (1 - Maths.Smooth(beyond / rule.SideFall)) + Dunes(x, z, plan);
    }

    private static float Profile(HeightRule rule, float at)
    {
        for (var i = 1; i < rule.Profile.Length; i++)
            if (at < rule.Profile[i][0])
                return Maths.Lerp(rule.Profile[i - 1][1], rule.Profile[i][1], Maths.Unlerp(rule.Profile[i - 1][0], rule.Profile[i][0], at));
        return 0;
    }

    /// <summary>Wind-blown waves far from everything that must stand level.</summary>
    private static float Dunes(float x, float z, Plan plan)
    {
        var fence = Area.From(plan.Yard.FenceRect);
        var away = MathF.Max(MathF.Max(fence.Left - x, x - fence.Right), MathF.Max(-130 - z, z - 56));
        return away <= 4 ? 0 : DuneHeight * Maths.Smooth((away - 4) / 10) * Maths.Noise(x / DuneLength, z / DuneLength);
    }
}
