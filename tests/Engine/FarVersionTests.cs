namespace Zumel.Tests.Engine;

public class FarVersionTests
{
    private const float Length = 8;             // metres
    private const float Radius = 0.01f;
    private const int Rings = 40;
    private const int Sides = 6;

    [Fact]
    public void A_sagging_rope_stays_whole_and_wide_enough_to_be_seen()
    {
        var plan = new MeshPlan(Rope());
        var corners = plan.Corners.SelectMany(level => level).ToArray();
        Assert.True(plan.Levels.Count > 3);
        Assert.All(plan.Levels, level =>
        {
            var triangles = level.Runs.SelectMany(run => plan.Order.AsSpan(run.First, run.Count).ToArray()).Chunk(3);
            var area = triangles.Sum(t => Vector3.Cross(corners[t[1]].Point - corners[t[0]].Point, corners[t[2]].Point - corners[t[0]].Point).Length() / 2);
            var seenWidth = area / 2 / Length;  // half of it looks away
            Assert.True(seenWidth > 0.08f * level.Cell, $"At details of {level.Cell} m it is {seenWidth} m wide.");
        });
    }

    private static Mesh Rope()
    {
        var rope = new Mesh { IsOfModel = true, Points = new Vector3[Rings * Sides] };
        var faces = new List<int>();
        for (var corner = 0; corner < rope.Points.Length; corner++)
        {
            var along = corner / Sides / (Rings - 1f);
            var (up, aside) = MathF.SinCos(corner % Sides * MathF.Tau / Sides);
            rope.Points[corner] = new(along * Length, Radius * up + 2 * along * (along - 1), Radius * aside);
            if (corner >= rope.Points.Length - Sides) continue;
            var beside = corner / Sides * Sides + (corner + 1) % Sides;
            faces.AddRange([corner, corner + Sides, beside, beside, corner + Sides, beside + Sides]);
        }
        rope.Faces = [[.. faces]];
        rope.ComputeNormals();
        rope.ComputeBounds();
        return rope;
    }
}
