namespace Zumel.Tests.Engine;

public class StandingTests
{
    [Fact]
    public void A_cup_stands_on_the_table_and_an_armchair_on_the_floor_while_a_lamp_hangs()
    {
        var room = Join(
            (new(8, 0.2f, 6), new(0, -0.1f, 0)),            // floor
            (new(1.6f, 0.1f, 1.2f), new(2, 0.95f, 0)),      // the top of a table
            (new(0.1f, 0.1f, 0.1f), new(2.3f, 1.05f, 0.2f)),
            (new(1.4f, 0.04f, 1), new(2, 0.45f, 0)),        // a board under it, with a book that nobody sees from above
            (new(0.3f, 0.1f, 0.2f), new(2.2f, 0.52f, 0)),
            (new(1.2f, 0.8f, 1.1f), new(-2, 0.6f, 0)),      // an armchair, on legs of 20 cm
            (new(0.3f, 0.2f, 0.3f), new(2, 1.8f, 0)));
        var standing = Standing.Of(room).OrderBy(thing => thing.Min.Y).ToArray();
        Assert.Equal([0, 1], standing.Select(thing => MathF.Round(thing.Min.Y, 3)));
        Assert.Equal([-2, 2.3f], standing.Select(thing => MathF.Round(thing.Center.X, 3)));
    }

    private static Mesh Join(params (Vector3 Size, Vector3 Middle)[] boxes)
    {
        List<Vector3> points = [];
        List<int> faces = [];
        foreach (var (size, middle) in boxes)
        {
            var box = Mesh.Box(size);
            faces.AddRange(box.Faces[0].Select(corner => corner + points.Count));
            points.AddRange(box.Points.Select(point => point + middle));
        }
        return new() { Points = [.. points], Faces = [[.. faces]] };
    }
}
