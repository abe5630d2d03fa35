namespace Zumel.Winter;

/// <summary>Which terrain lies under a point, and how high. Where several do: the preferred one, else the newest.</summary>
public static class TerrainSurface
{
    private const float Rim = 0.0001f;          // m: neighbours share their edge

    public static List<Terrain> Tiles { get; } = [];

    public static void Register(Terrain? terrain)
    {
        if (terrain.Alive && !Tiles.Contains(terrain)) Tiles.Add(terrain);
    }

    public static void Unregister(Terrain terrain) => Tiles.Remove(terrain);

    public static bool Contains(Terrain? terrain, Vector3 world)
    {
        if (terrain is not { Alive: true, IsActive: true }) return false;
        var at = world - terrain.Object.Position;
        var size = terrain.Size;
        return at.X >= -Rim && at.Z >= -Rim && at.X <= size.X + Rim && at.Z <= size.Z + Rim;
    }

    public static Terrain? Find(Vector3 world, Terrain? preferred)
    {
        if (Contains(preferred, world)) return preferred;
        for (var i = Tiles.Count - 1; i >= 0; i--)
        {
            if (!Tiles[i].Alive) Tiles.RemoveAt(i);
            else if (Contains(Tiles[i], world)) return Tiles[i];
        }
        foreach (var terrain in Terrain.All)
            if (Contains(terrain, world)) return terrain;
        return null;
    }

    public static float Height(Vector3 world, Terrain? preferred, float fallback) => Find(world, preferred)?.HeightAt(world) ?? fallback;

    /// <summary>There is terrain less than so far below or above it.</summary>
    public static bool IsNear(Vector3 world, float within) => MathF.Abs(world.Y - Height(world, null, float.PositiveInfinity)) < within;

    public static Vector3 Normal(Vector3 world, Terrain? preferred) => Find(world, preferred)?.NormalAt(world) ?? Vector3.Up;
}
