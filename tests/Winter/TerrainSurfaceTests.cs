namespace Zumel.Tests;

public class TerrainSurfaceTests
{
    [Fact]
    public void Neighbours_share_their_edge_and_the_preferred_or_newest_answers()
    {
        using var game = new TestGame(new() { Draws = false });
        var (west, east) = (Tile(-10, 1), Tile(0, 2));
        TerrainSurface.Register(west);
        TerrainSurface.Register(east);
        TerrainSurface.Register(east);
        Assert.Equal(2, TerrainSurface.Tiles.Count);
        foreach (var (x, preferred, height) in new (float, Terrain?, float)[]
                 { (-5f, null, 1f), (5, null, 2), (0, null, 2), (0, west, 1), (-0.00005f, east, 2), (-0.001f, east, 1), (10.001f, null, 7) })
            Assert.Equal(height, TerrainSurface.Height(new(x, 0, 5), preferred, fallback: 7));
        Assert.Equal(Vector3.UnitY, TerrainSurface.Normal(new(50, 0, 5), null));

        east.Object.Destroy();
        Assert.Equal(1, TerrainSurface.Height(new(0, 0, 5), null, 7));
        Assert.Equal([west], TerrainSurface.Tiles);
        TerrainSurface.Unregister(west);
        Assert.Equal(1, TerrainSurface.Height(new(0, 0, 5), null, 7));      // found all the same
    }

    private static Terrain Tile(float x, float height)
    {
        var tile = new SceneObject("Tile") { Position = new(x, 0, 0) };
        var terrain = tile.Add(new Terrain { Size = new(10, 5, 10), Heights = new[,] { { height, height }, { height, height } } });
        Scenes.Active.Add(tile);
        return terrain;
    }
}
