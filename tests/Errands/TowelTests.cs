namespace Zumel.Tests;

public sealed class TowelTests
{
    [Fact]
    public void The_towel_hangs_from_both_hands_and_sags_between_them()
    {
        using var game = new TestGame(new() { Draws = false });
        var cloth = new SceneObject("Towel");
        Scenes.Active.Add(cloth);
        cloth.Add<MeshVisual>();
        var towel = cloth.Add<CareTowelCloth>();
        var (left, right) = (new Vector3(-0.5f, 2, 1), new Vector3(0.5f, 2.1f, 1));
        towel.Pose(left, right, Vector3.Forward, height: 0.8f, bow: 0.1f, age: 3);

        var points = cloth.Get<MeshVisual>()!.Mesh!.Points;
        bool Touches(Vector3 corner) => points.Any(p => Vector3.Distance(cloth.PointToWorld(p), corner) < 0.01f);
        Assert.True(Touches(left) && Touches(right));
        Assert.True(Vector3.Dot(cloth.Forward, Vector3.Forward) > 0.9f);
        Assert.InRange(points.Min(p => cloth.PointToWorld(p).Y), 1.1f, 1.3f);
    }
}
