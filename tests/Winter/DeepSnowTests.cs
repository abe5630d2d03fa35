namespace Zumel.Tests;

public class DeepSnowTests : IDisposable
{
    private readonly TestGame game = new(new() { Scene = "SnowTest", Draws = false });
    private readonly SnowSurface field = Scenes.Find<SnowSurface>()!;
    private readonly SceneObject boy = Scenes.FindObject("Boy")!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(SnowStampMode.Add, 0.34f, 0.2f, 0.7f)]
    [InlineData(SnowStampMode.Compress, 0.34f, 0.13f, 0.37f)]
    [InlineData(SnowStampMode.Remove, 0.34f, 0.22f, 0.104f)]
    [InlineData(SnowStampMode.Remove, 0.34f, 3, 0)]
    [InlineData(SnowStampMode.Add, 0.34f, 3, 1)]
    [InlineData(SnowStampMode.Remove, 0, 0.22f, 0.5f)]
    public void A_stamp_changes_what_is_seen_and_what_is_solid_within_its_radius(SnowStampMode mode, float radius, float strength, float depth)
    {
        var middle = new Vector3(100, 3, 0);
        var place = Scenes.Active.Create("Other field");
        place.Position = middle;
        var seen = place.Add<MeshVisual>();
        place.Add<TerrainShape>();
        var snow = place.Add(new SnowSurface { initialSnow = 0.5f, noiseAmount = 0 });

        snow.Stamp(middle, radius, strength, mode);
        snow.Stamp(middle + Vector3.Right * 40, 1, 1, SnowStampMode.Add);
        Assert.Equal(depth * 0.75f, snow.SampleDepth(middle), 0.001f);
        Assert.Equal(depth * 0.75f, seen.Mesh!.Points[snow.ToIndex(48, 48)].Y, 0.001f);
        Assert.True(Physics.CastRay(middle + Vector3.Up * 2, -Vector3.Up, 3, out var hit));
        Assert.Equal(3 + depth * 0.75f, hit.Point.Y, 0.001f);
        Assert.Equal(0.375f, snow.SampleDepth(middle + Vector3.Right * 0.46f), 0.001f);
        Assert.Equal(0, snow.SampleDepth(middle + Vector3.Right * 40));
    }

    [Fact]
    public void He_walks_and_turns_by_the_keys_and_his_footprints_alternate()
    {
        var prints = new List<Vector3>();
        boy.Need<SnowInteractor>().FootstepStamped.Add(step => prints.Add(step.WorldPosition));
        game.Seconds(1);
        Assert.Single(prints);

        var start = boy.Position;
        Hold(Key.W, 1);
        Assert.Equal(4.2f, boy.Position.Z - start.Z, 0.15f);
        Assert.Equal([0.24f, -0.24f, 0.24f, -0.24f, 0.24f], prints.Take(5).Select(print => MathF.Round(print.X, 2)));
        Assert.True(field.SampleDepth(prints[1]) < field.SampleDepth(prints[1] - Vector3.Right * 0.5f) - 0.05f);

        Hold(Key.D, 0.5f);
        Assert.Equal(80, Rotation.SignedAngle(Vector3.Forward, boy.Forward, Vector3.Up), 4f);
        Hold(Key.A, 0.5f);
        Hold(Key.S, 6);
        Assert.InRange(boy.Position.Z, -10.3f, -9.7f);      // at the fence
        Assert.Equal(field.SampleDepth(boy.Position), boy.Position.Y, 0.15f);
    }

    [Fact]
    public void The_ball_goes_on_drawing_its_trail()
    {
        var stamps = new List<Vector3>();
        game.Seconds(20);
        Scenes.Find<SnowObjectTrail>()!.ObjectTrailStamped.Add(stamp => stamps.Add(stamp.WorldPosition));
        game.Seconds(5);
        Assert.InRange(stamps.Count, 15, 40);
        Assert.True(field.SampleDepth(stamps[^2]) < field.SampleDepth(new(4, 0, 2)) - 0.08f);
    }

    [Fact]
    public void The_shovel_digs_at_its_pace_and_the_snow_fills_the_hole_but_not_in_a_pause()
    {
        var digs = new List<Vector3>();
        Scenes.Find<SnowShovel>()!.SnowShoveled.Add(dig => digs.Add(dig.Point));
        game.Seconds(1);
        Hold(Key.MouseLeft, 1);
        Assert.InRange(digs.Count, 5, 6);
        Assert.InRange(field.SampleDepth(digs[2]), 0, 0.02f);

        Time.Scale = 0;
        game.Seconds(10);
        Assert.InRange(field.SampleDepth(digs[2]), 0, 0.02f);
        Time.Scale = 1;
        game.Seconds(20);
        Assert.Equal(20 * 0.012f * 0.75f, field.SampleDepth(digs[2]), 0.02f);
    }

    [Fact]
    public void Snow_settles_on_the_roof_and_the_shovel_clears_it()
    {
        var kennel = Scenes.FindObject("Kennel")!;
        var overlay = kennel.Child("__RuntimeSnowOverlay")!.Need<MeshVisual>();
        Assert.False(overlay.IsEnabled);
        game.Seconds(15);
        Assert.True(overlay.IsEnabled);

        boy.Place(kennel.PointToWorld(new(0, 0.5f, 1.5f)), Rotation.Look(-kennel.Forward));
        game.Seconds(1);
        Hold(Key.MouseLeft, 0.5f);
        Assert.False(overlay.IsEnabled);
    }

    [Theory]
    [InlineData(0, 0.4f)]
    [InlineData(43, 0.13f)]
    [InlineData(66, 0)]
    [InlineData(70, 0)]
    public void The_steeper_a_face_the_less_snow_it_holds(float slope, float coverage)
    {
        var roof = Scenes.Active.Create("Roof");
        roof.Rotation = Rotation.Euler(slope, 0, 0);
        roof.Add(new MeshVisual { Mesh = Mesh.Disc(1) });
        var receiver = roof.Add<SnowAccumulationReceiver>();
        var told = -1f;
        receiver.SnowCoverageChanged.Add(change => told = change.Coverage);
        receiver.AccumulateSnow(0.4f);
        Assert.Equal(coverage, told, 0.002f);

        var overlay = roof.Children[0].Need<MeshVisual>();
        Assert.False(overlay.IsEnabled);        // it has no material
        Assert.Equal(coverage > 0 ? 0.006f + 0.12f * coverage : 0, overlay.Mesh!.Bounds.Max.Y, 0.001f);
    }

    private void Hold(Key key, float seconds)
    {
        game.Hold(key);
        game.Seconds(seconds);
        game.Release(key);
    }
}
