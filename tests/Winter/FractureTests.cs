namespace Zumel.Tests;

/// <summary>Snow that breaks on a bare piece of land beside a path.</summary>
public sealed class FractureTests : IDisposable
{
    private static readonly Vector3 path = new(-10.08f, 0, -5.6f);      // it leads along z

    private readonly TestGame game = new(new() { Draws = false });
    private readonly Terrain land = new() { Size = new(40, 1, 40) };
    private readonly SnowBlockFracture fracture = new() { fragmentMaterial = new(), lumpShapes = [Mesh.Sphere(0.5f)], splinterShapes = [Mesh.Sphere(0.5f)] };

    public FractureTests()
    {
        var ground = new SceneObject("Land") { Position = new(-30, 0, -25) };
        ground.Add(land);
        ground.Add(new TerrainShape { Terrain = land });
        ground.Add(fracture);
        Scenes.Active.Add(ground);
    }

    public void Dispose() => game.Dispose();

    private static List<SnowBlockFracture.Cell> Cells(float height, float width = 4) =>
        [.. from z in Enumerable.Range(0, 16) from x in Enumerable.Range(0, (int)(width * 4))
            select new SnowBlockFracture.Cell(new(path.X - width / 2 + (x + 0.5f) / 4, path.Z - 2 + (z + 0.5f) / 4), height)];

    [Theory]
    [InlineData(12)]
    [InlineData(7)]
    public void A_block_breaks_whole_and_flies_off_to_both_sides(int count)
    {
        fracture.fragmentCount = count;
        Assert.Equal(count, fracture.Burst(Cells(0.245f), new(0.25f, 0.25f), land, path, null, null));
        var fragments = Scenes.FindAll<Body>().Where(body => body.Name.StartsWith("Snow block fragment")).ToList();
        var block = fragments[0].Get<Shape>()!.Bounds;
        foreach (var fragment in fragments) block.Include(fragment.Get<Shape>()!.Bounds);
        Assert.True(Vector3.Distance(block.Size, new(4, 0.245f, 4)) < 0.02f, $"{block.Size}");
        Assert.Equal(count / 2, fragments.Count(f => f.Velocity.X > 0));

        game.Seconds(0.75f);
        Assert.All(fragments, f => Assert.True(MathF.Abs(f.Get<Shape>()!.Bounds.Center.X - path.X) > 2, $"{f.Object.Position}"));
        game.Seconds(0.4f);
        Assert.Equal(0, fracture.ActiveFragmentCount);
    }

    private static List<MeshVisual> Lumps => Scenes.FindAll<MeshVisual>().FindAll(visual => visual.Name == "Lump");

    [Fact]
    public void Ice_that_flies_at_the_eye_does_not_cover_the_view()
    {
        var eye = Scenes.Active.Create("Eye");
        eye.Position = path + new Vector3(2, 1.7f, 0);
        eye.Add(new Camera());
        fracture.Burst(Cells(0.245f), new(0.25f, 0.25f), land, path, null, materialOverride: new());
        var lumps = Lumps;
        for (var i = 0; i < 45; i++)
        {
            game.Frames();
            Assert.All(lumps, lump => Assert.True(lump.Object.LocalScale.X == 0 || lump.Bounds.DistanceTo(eye.Position) > 0.3f));
        }
    }

    [Theory, InlineData(0.02f), InlineData(0.1f)]
    public void All_has_shrunk_away_before_it_is_gone(float frame)
    {
        fracture.Burst(Cells(0.245f), new(0.25f, 0.25f), land, path, null, null);
        var lumps = Lumps;
        var seen = 0f;                          // m
        for (; lumps[0].Alive; game.Frames(delta: frame)) seen = lumps.Max(lump => lump.Bounds.Size.Length());
        Assert.InRange(seen, 0, 0.1f);
    }

    [Theory]
    [InlineData(0.42f, 8)]
    [InlineData(0.5f, 12)]
    [InlineData(2, 12)]
    public void A_drift_breaks_in_layers(float height, int fragments)
    {
        Assert.Equal(fragments, fracture.BurstDrift(Cells(height), new(0.25f, 0.25f), land, path, null));
        fracture.IsEnabled = false;
        game.Frames();
        Assert.Equal(0, fracture.ActiveFragmentCount);
    }

    [Fact]
    public void Without_snow_or_material_nothing_is_left_behind()
    {
        var before = Scenes.Active.Roots.Count;
        Assert.Equal(0, fracture.Burst([], new(0.25f, 0.25f), land, path, null, null));
        fracture.fragmentMaterial = null;
        Assert.Equal(0, fracture.Burst(Cells(0.2f), new(0.25f, 0.25f), land, path, null, null));
        Assert.Equal(before, Scenes.Active.Roots.Count);
    }
}
