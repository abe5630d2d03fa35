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

    [Theory]
    [InlineData(4)]
    [InlineData(6)]
    public void Without_samples_too_a_rope_thinner_than_a_pixel_has_no_gaps(float away)
    {
        using var game = new TestGame(new() { Width = 320, Height = 180 });
        Quality.Current = Quality.Current with { Effects = false, Samples = 0 };
        Scenes.Active.Create("rope").Add(new MeshVisual { Mesh = Rope(), Materials = [new("unlit")] });
        var eye = Scenes.Active.Create("eye").Add(new Camera { Background = Color.Black, HasEffects = false });
        eye.Object.Place(new(Length / 2, 0, -away), Quaternion.Identity);
        game.Frames(2);

        var pixels = Snapshot.Take();
        var from = (int)eye.ToScreen(new(Length * 0.02f, 0, 0)).X;
        var to = (int)eye.ToScreen(new(Length * 0.98f, 0, 0)).X;
        var gaps = Enumerable.Range(from, to - from).Where(x => Enumerable.Range(0, Screen.Height).All(y => pixels[(y * Screen.Width + x) * 4] < 20));
        Assert.Empty(gaps);
    }

    [Fact]
    public void The_face_of_a_board_does_not_take_the_dark_of_the_crack_beside_it()
    {
        var plan = new MeshPlan(Board());
        var corners = plan.Corners.SelectMany(level => level).ToArray();
        Assert.True(plan.Levels.Count > 1);
        foreach (var (cell, runs) in plan.Levels)
            foreach (var face in plan.Order.AsSpan(runs[0].First, runs[0].Count).ToArray().Chunk(3))
            {
                var cross = Vector3.Cross(corners[face[1]].Point - corners[face[0]].Point, corners[face[2]].Point - corners[face[0]].Point);
                if (cross.Z < 0.05f) continue;      // another side, or a narrow edge
                Assert.All(face, corner => Assert.True(corners[corner].NormalZ > 0.8f * short.MaxValue && (float)corners[corner].R > 0.5f,
                    $"At details of {cell} m its colour is {corners[corner].R}, its normal's z {corners[corner].NormalZ}."));
            }
    }

    [Fact]
    public void Each_of_two_boards_side_by_side_has_one_grain_of_its_own_from_every_distance()
    {
        const ushort wood = 1 << 12;
        var board = Board();
        var width = Vector3.UnitX * 0.4f;
        int[] faces = [.. board.Faces[0], .. board.Faces[0].Select(corner => corner + board.Points.Length)];
        var wall = new Mesh { IsOfModel = true, Points = [.. board.Points, .. board.Points.Select(point => point + width)], Faces = [faces] };
        wall.Grain = [.. wall.Points.Select(_ => wood)];
        wall.ComputeNormals();

        var plan = new MeshPlan(wall);
        var corners = plan.Corners.SelectMany(level => level).ToArray();
        Assert.True(plan.Levels.Count > 1);
        foreach (var (_, runs) in plan.Levels)
        {
            var places = plan.Order.AsSpan(runs[0].First, runs[0].Count).ToArray().Chunk(3).Select(face => face.Select(corner => corners[corner].Uv).Distinct().ToArray()).ToArray();
            Assert.All(places, place => Assert.Single(place));
            Assert.Equal(2, places.Select(place => place[0]).Distinct().Count());
        }
    }

    /// <summary>Upright and a little warped, with blunt edges and a dark crack on both sides. It faces +z.</summary>
    private static Mesh Board()
    {
        const int rows = 12;
        (float X, float Z, float Light)[] outline = [(-0.2f, -0.1f, 0.1f), (-0.2f, -0.014f, 0.3f), (-0.186f, 0, 1), (0.186f, 0, 1), (0.2f, -0.014f, 0.3f), (0.2f, -0.1f, 0.1f)];
        var points = Enumerable.Range(0, rows).SelectMany(row => outline.Select(at => new Vector3(at.X, row * 0.4f, at.Z + 0.02f * MathF.Sin(row * 1.7f))));
        var colors = Enumerable.Range(0, rows).SelectMany(_ => outline.Select(at => new Color(at.Light, at.Light, at.Light)));
        var faces = new List<int>();
        for (var corner = 0; corner < (rows - 1) * outline.Length; corner++)
        {
            if (corner % outline.Length == outline.Length - 1) continue;
            var above = corner + outline.Length;
            faces.AddRange([corner, corner + 1, above, above, corner + 1, above + 1]);
        }
        var board = new Mesh { IsOfModel = true, Points = [.. points], Colors = [.. colors], Faces = [[.. faces]] };
        board.ComputeNormals();
        return board;
    }

    [Fact]
    public void An_eye_has_its_pupil_from_farther_away_than_a_sleeve_has_its_button()
    {
        Assert.True(DarkIsSeenUpTo("figure:LeftEye") > DarkIsSeenUpTo("figure:LeftArm"));

        static float DarkIsSeenUpTo(string bone)
        {
            var ball = Mesh.Sphere(0.07f);
            var mesh = new Mesh
            {
                IsOfModel = true,
                Points = ball.Points,
                Normals = ball.Normals,
                Faces = ball.Faces,
                Colors = Array.ConvertAll(ball.Normals, normal => normal.Z > 0.85f ? Color.Black : Color.White),
                Skin = Array.ConvertAll(ball.Points, _ => (0, 0, 0, 0, Vector4.UnitX)),
                BoneNames = [bone],
            };
            var plan = new MeshPlan(mesh);
            return plan.Levels.Where((_, level) => plan.Corners[level].Any(corner => (float)corner.R < 0.5f)).Max(level => level.Cell);
        }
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
